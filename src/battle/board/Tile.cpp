#include "battle/board/Tile.h"

#include "battle/board/CellVariation.h"
#include "battle/board/LevelManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"

#include <algorithm>

namespace battle {

namespace {

constexpr float kBesideDistance = 1.3f;
constexpr float kOnDistance = 0.6f;
constexpr float kHallDistance = 0.5f;
/// The border of the outline's picture, in its own units.
constexpr float kOutlineBorder = 16;
constexpr float kShadeStep = 0.018f;

template <class Things>
bool AnyWithin(const Things& things, Vec3 position, float distance) {
    return std::ranges::any_of(
        things, [&](const auto& thing) { return thing && Distance(thing->Position(), position) < distance; });
}

} // namespace

REGISTER_COMPONENT(Tile)

void Tile::Init(const ChapterThemeConfig& theme) {
    if (isFake) return;
    const Vec2i cell = CellOf(Position());
    const Color ground = (cell.x + cell.y) % 2 == 0 ? theme.evenColor : theme.oddColor;
    const float shade = theme.brightness - kShadeStep * static_cast<float>(VariationOf(cell) % 3);
    const Color turf = (ground * shade).WithAlpha(1);
    tileRenderer->accent = turf;
    tileRenderer->coat = LevelManager::Instance()->Materials().tileMaterial;
    blockRenderer->accent = Lerp(turf, theme.roundGroundColor, theme.roundGroundIntensity);
    blockRenderer->accent2 = theme.roundGroundColor;
}

void Tile::ApplyPlacementOutline(const PlacementOutline& outline) {
    if (isFake) return;
    const float thickness = outline.width + outline.feather;
    outlineRenderer->SetActive(thickness > 0);
    outlineRenderer->color = outline.color;
    if (thickness > 0) outlineRenderer->sliceUnits = kOutlineBorder / thickness;
}

bool Tile::IsNearRoad() const {
    return AnyWithin(PathManager::Instance()->GetNearestRoadTiles(Position(), 1), Position(), kBesideDistance);
}

bool Tile::IsOnRoad() const {
    return std::ranges::any_of(PathManager::Instance()->AllRoads(), [this](const Ref<Road>& road) {
        return AnyWithin(road->RoadObjects(), Position(), kOnDistance);
    });
}

bool Tile::IsNearTurret() const {
    return AnyWithin(TurretManager::Instance()->Turrets(), Position(), kOnDistance);
}

bool Tile::IsNearMisc() const {
    return AnyWithin(TurretManager::Instance()->Miscs(), Position(), kBesideDistance);
}

bool Tile::IsNearEnemyEntrance() const {
    return std::ranges::any_of(PathManager::Instance()->Paths(), [this](const Path& path) {
        return !path.IsEmpty() && Distance(path.positions.back(), Position()) < kOnDistance;
    });
}

bool Tile::IsInMainHall() const {
    return AnyWithin(LevelManager::Instance()->MainHall()->nearestTilePositions, Position(), kHallDistance);
}

} // namespace battle
