/*
 * Converts between a layout's character map and a loose list of tiles. Reading takes ground, hall
 * and obstacles from the map's characters, but roads from the layout's road objects, which carry
 * their direction. Writing draws the tiles into a fresh map, has ReadLayoutMap work out the rest
 * of the layout from it, and then checks the entry points against the result.
 */
#include "devtools/editor/LayoutDraft.h"

#include "data/design/chapters/LayoutMap.h"

#include <algorithm>

namespace devtools {

namespace {

using enum TileTypesEnum;

constexpr char kNoTile = ' ';
constexpr char kGround = '.';
constexpr char kTurnedLooseRoad = '-';
// ENTRY_POINT has no character, so MarkOf must not be called for it: its lookup would run off the
// table. DrawMap skips such tiles first.
constexpr std::pair<TileTypesEnum, char> kMarks[] = {{GROUND, kGround},    {MAIN_HALL, 'H'},  {ROAD, '#'},
                                                     {SECOND_ROAD, '='},   {LOOSE_ROAD, '|'}, {SMALL_OBSTACLE, 'o'},
                                                     {LARGE_OBSTACLE, 'O'}};
/// A path ends on the edge between two cells.
constexpr float kEntryReach = 0.51f;

char MarkOf(const LayoutDraft::Tile& tile) {
    // Only an odd number of quarters changes the look of a loose road: 1 and 3 give the turned
    // mark, 2 looks like 0.
    if (tile.kind == LOOSE_ROAD && tile.quarterTurns % 2 != 0) return kTurnedLooseRoad;
    return std::ranges::find(kMarks, tile.kind, &std::pair<TileTypesEnum, char>::first)->second;
}

// The inverse of CellAt. On a map of 10 by 8, cell 7,2 lies at x = 7 - 5 = 2 and z = 4 - 2 = 2,
// and CellAt leads back to 7,2. Both must be given the same map size.
Vec3 BoardPosition(Vec2i cell, Vec2i mapSize) {
    return Vec3(cell.x - mapSize.x / 2, 0, mapSize.y / 2 - cell.y);
}

Vec2i CellAt(Vec3 position, Vec2i mapSize) {
    return {RoundToInt(position.x) + mapSize.x / 2, mapSize.y / 2 - RoundToInt(position.z)};
}

// The longest row sets the width. The map needs at least one row, as an empty range has no
// maximum.
Vec2i SizeOf(const std::vector<std::string>& map) {
    return Vec2i(std::ranges::max(map, {}, &std::string::size).size(), map.size());
}

void AddMarked(LayoutDraft& draft, const LevelLayout& layout, Vec2i cell) {
    draft.tiles.push_back({GROUND, cell});
    for (const auto& [kind, mark] : kMarks) {
        const bool isPlain = kind == MAIN_HALL || kind == SMALL_OBSTACLE || kind == LARGE_OBSTACLE;
        if (isPlain && layout.map[cell.y][cell.x] == mark) draft.tiles.push_back({kind, cell});
    }
}

void AddRoads(LayoutDraft& draft, TileTypesEnum kind, const std::vector<RoadObject>& roads) {
    for (const RoadObject& road : roads) {
        const bool liesAcross = std::abs((road.rotation * kForward).x) > 0.5f;
        draft.tiles.push_back({kind, CellAt(road.position, draft.size), liesAcross ? 1 : 0});
    }
    // The entry goes on the road added last, so this relies on the roads being listed in path
    // order. Loose roads form no path and get none.
    if (kind != LOOSE_ROAD && !roads.empty()) draft.tiles.push_back({ENTRY_POINT, draft.tiles.back().cell});
}

std::vector<std::string> DrawMap(const LayoutDraft& draft) {
    Vec2i size = draft.size;
    for (const LayoutDraft::Tile& tile : draft.tiles)
        size = glm::max(size, tile.cell + 1);
    std::vector<std::string> map(size.y, std::string(size.x, kNoTile));
    for (const LayoutDraft::Tile& tile : draft.tiles) {
        if (tile.kind == ENTRY_POINT) continue;
        char& drawn = map[tile.cell.y][tile.cell.x];
        const char mark = MarkOf(tile);
        // Makes the result independent of tile order: a road replaces ground, later ground leaves
        // the road, and a hall on that road throws. Equal marks may share a cell.
        if (drawn == kNoTile || drawn == kGround)
            drawn = mark;
        else if (mark != kGround && mark != drawn)
            throw JsonError(fmt::format("two things stand on cell {},{}", tile.cell.x, tile.cell.y));
    }
    return map;
}

void CheckEntryPoint(Vec2i cell, const LevelLayout& layout) {
    // Measured with the drawn map's size, since the map may have outgrown the draft. An end on the
    // cell's edge is 0.5 from its centre and passes.
    const Vec3 position = BoardPosition(cell, SizeOf(layout.map));
    if (std::ranges::any_of(layout.entryPoints, [&](Vec3 end) { return Distance(end, position) < kEntryReach; }))
        return;
    throw JsonError(fmt::format("the entry point on cell {},{} is not at the open end of a path", cell.x, cell.y));
}

} // namespace

LayoutDraft LayoutDraft::Of(const LevelLayout& layout) {
    LayoutDraft draft{SizeOf(layout.map), {}};
    for (const Vec3& position : layout.tilesPosition)
        AddMarked(draft, layout, CellAt(position, draft.size));
    AddRoads(draft, ROAD, layout.roadObjects);
    AddRoads(draft, SECOND_ROAD, layout.secondRoadObjects);
    AddRoads(draft, LOOSE_ROAD, layout.nonPathRoadObjects);
    return draft;
}

LevelLayout LayoutDraft::ToLayout(std::string name) const {
    LevelLayout layout;
    layout.name = std::move(name);
    layout.map = DrawMap(*this);
    // Needs the finished map, and must precede the entry check, which reads `entryPoints`.
    ReadLayoutMap(layout);
    for (const Tile& tile : tiles) {
        if (tile.kind == ENTRY_POINT) CheckEntryPoint(tile.cell, layout);
    }
    return layout;
}

int LayoutDraft::Count(TileTypesEnum kind) const {
    return static_cast<int>(std::ranges::count(tiles, kind, &Tile::kind));
}

} // namespace devtools
