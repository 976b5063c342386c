/*
 * Turns a character map into the positions and rotations of a board. `Grid` first gives each mark
 * a cell; the paths are then traced from the hall outwards, and the headings found on the way
 * decide how the road pieces, the hall and the entry points are placed. A map that breaks a rule
 * ends in `JsonError`.
 */
#include "data/design/chapters/LayoutMap.h"

#include <array>
#include <set>

namespace data {

namespace {

constexpr char kNoTile = ' ';
constexpr char kHall = 'H';
constexpr char kFirstPath = '#';
constexpr char kSecondPath = '=';
constexpr char kSmallObstacle = 'o';
constexpr char kLargeObstacle = 'O';
constexpr char kLooseRoadAlongX = '-';
constexpr char kLooseRoadAlongZ = '|';
constexpr std::string_view kKnownMarks = " .H#=oO-|";

/// A board position: x and z.
using Cell = std::pair<int, int>;

/// Headings are quarter turns of yaw: +z, +x, -z, -x.
constexpr int kHeadings = 4;
// Indexed by heading, in the order in which `Yaw` turns: heading 1 steps to +x and is 90 degrees.
// The two must change together.
constexpr std::array<Cell, kHeadings> kSteps{{{0, 1}, {1, 0}, {0, -1}, {-1, 0}}};

Cell Step(Cell cell, int heading) {
    return {cell.first + kSteps[heading].first, cell.second + kSteps[heading].second};
}

Vec3 Position(Cell cell) {
    return Vec3(cell.first, 0, cell.second);
}

Quat Yaw(int heading) {
    // `Piece` may pass a heading of 4, which wraps to 0.
    return Euler(0, 90.0f * static_cast<float>(heading % kHeadings), 0);
}

/// A road cell, and the heading on which the path enters it.
struct PathCell {
    Cell cell;
    int heading;
};

// Cells off the map read as having no tile, so a search may ask for neighbours without checking
// bounds.
class Grid {
public:
    explicit Grid(const std::vector<std::string>& rows) {
        size_t width = 0;
        for (const std::string& row : rows)
            width = std::max(width, row.size());
        // The widest row sets the left edge for all: width 7 runs from x -3 to 3, width 6 from -3
        // to 2. Five rows run from z 2 down to -2.
        const int left = -static_cast<int>(width / 2);
        int z = static_cast<int>(rows.size() / 2);
        for (const std::string& row : rows)
            AddRow(row, left, z--);
    }

    char At(Cell cell) const {
        const auto found = marks.find(cell);
        return found == marks.end() ? kNoTile : found->second;
    }

    /// In reading order.
    const std::vector<Cell>& Tiles() const { return tiles; }

    std::vector<Cell> Marked(char mark) const {
        std::vector<Cell> cells = tiles;
        std::erase_if(cells, [&](Cell cell) { return At(cell) != mark; });
        return cells;
    }

private:
    void AddRow(const std::string& row, int x, int z) {
        for (const char mark : row) {
            if (kKnownMarks.find(mark) == std::string_view::npos)
                throw JsonError(fmt::format("the map has an unknown mark '{}'", mark));
            const Cell cell{x++, z};
            // `x` has already moved on, so a blank leaves a gap instead of shifting the rest of
            // the row.
            if (mark == kNoTile) continue;
            marks[cell] = mark;
            tiles.push_back(cell);
        }
    }

    std::map<Cell, char> marks;
    std::vector<Cell> tiles;
};

/// The cells of one path from the hall outwards; empty when the map has no such mark.
std::vector<PathCell> TracePath(const Grid& grid, char mark) {
    std::vector<PathCell> path;
    std::set<Cell> visited;
    // The first round looks around every hall cell, later rounds only around the path's last cell.
    for (std::vector<Cell> from = grid.Marked(kHall);; from = {path.back().cell}) {
        std::vector<PathCell> next;
        for (const Cell cell : from) {
            for (int heading = 0; heading < kHeadings; ++heading) {
                const Cell neighbour = Step(cell, heading);
                if (grid.At(neighbour) == mark && !visited.contains(neighbour)) next.push_back({neighbour, heading});
            }
        }
        if (next.empty()) break;
        // This also refuses a road that runs along the hall, since two of its cells would be
        // possible starts.
        if (next.size() > 1) throw JsonError(fmt::format("the '{}' road forks or touches itself", mark));
        path.push_back(next.front());
        visited.insert(path.back().cell);
    }
    // Marks left over were never reached. With no marks at all both sizes are 0, so a map may go
    // without a second path.
    if (path.size() != grid.Marked(mark).size())
        throw JsonError(fmt::format("the '{}' road does not join up with the hall", mark));
    return path;
}

RoadObject Piece(Cell cell, int headingIn, int headingOut) {
    if (headingIn == headingOut) return {Position(cell), Yaw(headingIn), RoadType::Straight};
    // Unturned, the corner bends right; walked from its other end it bends left.
    const bool bendsRight = headingOut == (headingIn + 1) % kHeadings;
    // A path heading +z (0) that turns to -x (3) gets yaw 1, which moves the corner's edges from
    // -z and +x to -x and -z. `TracePath` never steps back, so a full reversal does not occur.
    return {Position(cell), Yaw(bendsRight ? headingIn : headingIn + 1), RoadType::SmallCorner};
}

std::vector<RoadObject> Pieces(const std::vector<PathCell>& path) {
    std::vector<RoadObject> pieces;
    for (size_t i = 0; i < path.size(); ++i) {
        // The way into the next cell is the way out of this one. The last cell takes its own
        // heading, so it comes out straight.
        const PathCell& next = path[std::min(i + 1, path.size() - 1)];
        pieces.push_back(Piece(path[i].cell, path[i].heading, next.heading));
    }
    return pieces;
}

Vec3 OpenEnd(const std::vector<PathCell>& path) {
    const PathCell& last = path.back();
    // Halfway to the cell beyond is the outer edge: a last cell at x 3 heading +x ends at 3.5.
    return (Position(last.cell) + Position(Step(last.cell, last.heading))) / 2.0f;
}

Vec3 Centre(const std::vector<Cell>& cells) {
    Vec3 sum{};
    for (const Cell cell : cells)
        sum += Position(cell);
    return sum / static_cast<float>(cells.size());
}

std::vector<MiscObject> Obstacles(const Grid& grid) {
    std::vector<MiscObject> obstacles;
    for (const Cell cell : grid.Marked(kSmallObstacle))
        obstacles.push_back({Position(cell), kNoRotation, ObstacleTypes::Misc1X1});

    std::set<Cell> covered;
    // In reading order the first uncovered cell is a block's top left, so the rest lies at x + 1
    // and, as z falls from row to row, at z - 1.
    for (const auto& [x, z] : grid.Marked(kLargeObstacle)) {
        if (covered.contains({x, z})) continue;
        const std::vector<Cell> block{{x, z}, {x + 1, z}, {x, z - 1}, {x + 1, z - 1}};
        for (const Cell cell : block) {
            // A failed insert means that the cell already belongs to another block.
            if (grid.At(cell) != kLargeObstacle || !covered.insert(cell).second)
                throw JsonError("a large obstacle is not a 2x2 block");
        }
        obstacles.push_back({Centre(block), kNoRotation, ObstacleTypes::Misc2X2});
    }
    return obstacles;
}

std::vector<RoadObject> LooseRoads(const Grid& grid) {
    std::vector<RoadObject> roads;
    for (const Cell cell : grid.Marked(kLooseRoadAlongZ))
        roads.push_back(Piece(cell, 0, 0));
    for (const Cell cell : grid.Marked(kLooseRoadAlongX))
        roads.push_back(Piece(cell, 1, 1));
    return roads;
}

} // namespace

void ReadLayoutMap(LevelLayout& layout) {
    const Grid grid(layout.map);
    const std::vector<Cell> hall = grid.Marked(kHall);
    if (hall.empty()) throw JsonError("the map has no main hall");
    const std::vector<PathCell> firstPath = TracePath(grid, kFirstPath);
    const std::vector<PathCell> secondPath = TracePath(grid, kSecondPath);
    // The lines below take the first and last cell of path 1, so it must not be empty; path 2 may
    // be.
    if (firstPath.empty()) throw JsonError("the map has no road");

    layout.mainHallObject = {Centre(hall), Yaw(firstPath.front().heading)};
    layout.tilesPosition.clear();
    for (const Cell cell : grid.Tiles())
        layout.tilesPosition.push_back(Position(cell));
    layout.roadObjects = Pieces(firstPath);
    layout.secondRoadObjects = Pieces(secondPath);
    layout.nonPathRoadObjects = LooseRoads(grid);
    layout.miscObjects = Obstacles(grid);
    layout.entryPoints = {OpenEnd(firstPath)};
    if (!secondPath.empty()) layout.entryPoints.push_back(OpenEnd(secondPath));
}

// `FIELDS` lists only the name and the map, so the other records have to be rebuilt from the map
// here.
void LevelLayout::OnDeserialized() {
    ReadLayoutMap(*this);
}

} // namespace data
