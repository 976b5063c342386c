/*
 * Spawns the parts of a board from layout records, in coroutines that spread the work over frames.
 * SetTiles fills the tiles list, from which the fog, the mountains and HasTile work, so it has to
 * run before them. The mountain passes also share igonreTiles, which outlives each call, so that
 * they can run again after tiles are added. The main hall must have been set before its damage is
 * changed or it is revived. The coroutines that loop over a list take it by value, because they go
 * on after the caller's own list may be gone.
 */
#include "battle/board/LayoutManager.h"

#include "battle/board/ParallaxEffect.h"
#include "battle/board/WorldHoleMaskGenerator.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "data/AppData.h"
#include "data/design/MainHallResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr const char* TILE_NAME = "Tile-";
constexpr float kPopInSeconds = 0.5f;
constexpr float kPopInDelayStep = 0.1f;
constexpr float kLongestPopInDelay = 1.2f;
constexpr size_t kPiecesPerFrame = 5;
constexpr int kFakeRowsPerFrame = 30;
const Vec3 kSmallMountainScale{0.6f, 2.0f / 3, 0.6f};

// The tile starts at scale 0 and overshoots its full size a little before it settles. Unscaled
// time keeps this going while game time is stopped.
void AnimateSpawnedTile(const Tile& tile, float delay) {
    tile.View()->SetLocalScale(Vec3(0));
    TweenUtils::DOScale(tile.View(), 1.0f, kPopInSeconds,
                        {.ease = Ease::OutBack, .delay = delay, .useUnscaledTime = true});
}

/// The cells from `corner` to (1, 1), around a cell.
std::vector<Vec2i> BlockAround(Vec2i cell, Vec2i corner) {
    // Corner (-1, -1) gives 9 cells, and (0, 0) gives 4. The first and last are opposite corners
    // of the block, which AddMountains needs to find its middle.
    std::vector<Vec2i> block;
    for (int x = corner.x; x <= 1; ++x) {
        for (int z = corner.y; z <= 1; ++z)
            block.push_back(cell + Vec2i(x, z));
    }
    return block;
}

const MainHallResourceData& HallData() {
    return *AppData::Instance()->mainHallResourceData;
}

} // namespace

REGISTER_COMPONENT(LayoutManager)

Task<> LayoutManager::SetTiles(std::vector<Vec3> positions, Theme theme) {
    float delay = 0;
    for (const Vec3& position : positions) {
        // Grows by 0.1 s a tile and stays at 1.2 s from the twelfth on, so the last tiles of a
        // large board don't wait ever longer.
        delay = std::min(delay + kPopInDelayStep, kLongestPopInDelay);
        const Ref<Tile> tile = tileTemplate.Instantiate<Tile>(SnapToCell(position), kNoRotation, tileParent);
        tile->Init(*theme);
        tile->Owner()->SetName(fmt::format("{}{}-{}", TILE_NAME, position.x, position.z));
        tiles.push_back(tile);
        AnimateSpawnedTile(*tile, delay);
        co_await NextFrame();
    }
}

// Both corners are included, and nothing is built if end lies before start on either axis. These
// tiles stay out of the tiles list, so HasTile and the mountains don't count them.
Task<> LayoutManager::SetFakeTiles(Vec3 start, Vec3 end, Theme theme) {
    const Vec2i first = CellOf(start);
    const Vec2i last = CellOf(end);
    for (int x = first.x; x <= last.x; ++x) {
        for (int z = first.y; z <= last.y; ++z) {
            if (HasTile({x, z})) continue;
            const Ref<Tile> tile = fakeTileTemplate.Instantiate<Tile>(CellCenter({x, z}), kNoRotation, fakeTileParent);
            tile->Init(*theme);
            tile->Owner()->SetName(fmt::format("Fake-Tile-{}-{}", x, z));
            // In a column from z = 0 to 59, this pauses after rows 0 and 30 if a tile was placed
            // there.
            if (z % kFakeRowsPerFrame == 0) co_await NextFrame();
        }
    }
}

void LayoutManager::SetMainHall(const MainHallObject& placement, const ChapterThemeConfig& theme) {
    mainHall = mainhallTemplate.Instantiate<battle::MainHall>(placement.position, placement.rotation, TurretParent);
    mainHall->Init(theme.mainHallColor, theme.weatherType);
    PathManager::Instance()->SetMainHall(mainHall, mainHall->Position());
    SetMainHallDamage(HallData().Damage());
}

void LayoutManager::SetMainHallDamage(float damage) {
    mainHall->UpdateDate(HallData().Health(), damage, HallData().AttackRate());
}

// Goes back to the configured damage first, which drops any value set through SetMainHallDamage.
void LayoutManager::ReviveMainHall() {
    SetMainHallDamage(HallData().Damage());
    mainHall->ReviveMainHall();
}

bool LayoutManager::IsMainHallAlive() const {
    // A hall that hasn't been spawned yet counts as alive, so a board still being built isn't
    // taken for a lost one.
    return !mainHall || !mainHall->IsDead();
}

Task<> LayoutManager::SetRoads(std::vector<RoadObject> roads) {
    for (size_t i = 0; i < roads.size(); ++i) {
        const auto definition = AppData::Instance()->GetRoadItemDataByType(roads[i].roadType);
        if (!definition) {
            Log::Warning(fmt::format("There is no template for the road type {}", EnumName(roads[i].roadType)));
            continue;
        }
        definition->roadTemplate.Instantiate<Road>(roads[i].position, roads[i].rotation, roadParent)
            ->PlaceItemWithoutAnimation();
        // Pauses after indices 0, 5, 10 and so on. A road without a template is skipped before it
        // gets here.
        if (i % kPiecesPerFrame == 0) co_await NextFrame();
    }
}

Task<> LayoutManager::SetMiscs(std::vector<MiscObject> obstacles, Theme theme) {
    // One warning here saves one for each obstacle from SpawnObstacle. A layout without obstacles
    // needs no templates.
    if (!obstacles.empty() && theme->miscTemplates.empty()) {
        Log::Warning("The chapter theme has no obstacle templates");
        co_return;
    }
    for (size_t i = 0; i < obstacles.size(); ++i) {
        SpawnObstacle(obstacles[i], *theme);
        if (i % kPiecesPerFrame == 0) co_await NextFrame();
    }
}

void LayoutManager::SpawnObstacle(const MiscObject& obstacle, const ChapterThemeConfig& theme) {
    const auto found = theme.miscTemplates.find(obstacle.obstacleType);
    if (found == theme.miscTemplates.end()) {
        return Log::Warning(fmt::format("The {} theme has no obstacle of type {}", EnumName(theme.weatherType),
                                        EnumName(obstacle.obstacleType)));
    }
    const Quat rotation = IsValidQuaternion(obstacle.rotation) ? obstacle.rotation : kNoRotation;
    found->second.Instantiate(obstacle.position, rotation, miscParent);
}

Task<> LayoutManager::SetParallax(Sprite sprite, Color tint) {
    if (!parallaxEffect) {
        Log::Error("ParallaxEffect is not assigned in LayoutManager");
        co_return;
    }
    parallaxEffect->SetBackgroundSprites(sprite, tint);
    co_await NextFrame();
}

Task<> LayoutManager::SetFogOfWar(Color fogColor, Color cloudDarkColor, Color cloudBrightColor, Color secondFogColor) {
    const auto fog = fogOfWarTemplate.Instantiate<WorldHoleMaskGenerator>(Vec3(0), Euler(90, 0, 0));
    fog->AddTilesTile(tiles);
    fog->SetFogColor(fogColor, secondFogColor);
    cloudParticle->colors = {cloudDarkColor, cloudBrightColor};
    cloudParticle->Play();
    co_await NextFrame();
}

// The order matters: 2x2 blocks placed first would claim cells and keep their tiles from starting
// a 3x3 block.
void LayoutManager::DetectTiles3x3(const Prefab& mountain) {
    AddMountains(mountain, {-1, -1}, Vec3(1));
    DetectTiles2x2(mountain);
}

void LayoutManager::DetectTiles2x2(const Prefab& mountain) {
    AddMountains(mountain, {0, 0}, kSmallMountainScale);
}

// Tries each tile as the anchor of a block, and hangs one mountain at the block's middle if all
// its cells have tiles. For a tile in cell (4, 7), corner (-1, -1) spans (3, 6) to (5, 8) with the
// middle on the tile itself, while (0, 0) spans (4, 7) to (5, 8) with the middle where the four
// cells meet.
void LayoutManager::AddMountains(const Prefab& mountain, Vec2i firstCorner, Vec3 scale) {
    for (const Ref<Tile>& tile : tiles) {
        const Vec2i cell = CellOf(tile->Position());
        if (std::ranges::find(igonreTiles, cell) != igonreTiles.end()) continue;
        const std::vector<Vec2i> block = BlockAround(cell, firstCorner);
        if (!std::ranges::all_of(block, [this](Vec2i part) { return HasTile(part); })) continue;

        const Vec3 middle = (CellCenter(block.front()) + CellCenter(block.back())) / 2.0f;
        const Ref<Transform> spawned =
            mountain.Instantiate(middle, Euler(0, mountainRotation, 0), mountainParent)->GetTransform();
        spawned->SetLocalScale(spawned->LocalScale() * scale);
        // Recorded inside the loop, so that later tiles of the same pass already see these cells
        // as covered.
        igonreTiles.insert(igonreTiles.end(), block.begin(), block.end());
    }
}

bool LayoutManager::HasTile(Vec2i cell) const {
    // The comparison is exact, which relies on SetTiles placing tiles at snapped positions: a tile
    // moved off its cell's centre would no longer be found.
    return std::ranges::any_of(
        tiles, [center = CellCenter(cell)](const Ref<Tile>& tile) { return tile->Position() == center; });
}

void LayoutManager::DetectTilesWithEmptySides() const {
    for (const Ref<Tile>& tile : tiles) {
        const Vec2i cell = CellOf(tile->Position());
        // Top is towards +z and right towards +x.
        BetterDebug::Log("currentPosition = ({}, {}), hasTopNeighbor={} , hasBottomNeighbor = {} , "
                         "hasLeftNeighbor = {} , hasRightNeighbor = {} ",
                         cell.x, cell.y, HasTile(cell + Vec2i(0, 1)), HasTile(cell - Vec2i(0, 1)),
                         HasTile(cell - Vec2i(1, 0)), HasTile(cell + Vec2i(1, 0)));
    }
}

} // namespace battle
