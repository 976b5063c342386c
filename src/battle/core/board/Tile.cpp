#include "battle/core/board/Tile.h"

#include "battle/core/board/CellVariation.h"
#include "battle/core/board/LevelManager.h"
#include "battle/core/board/TurretManager.h"
#include "battle/core/hall/MainHall.h"
#include "battle/core/paths/PathManager.h"
#include "battle/core/paths/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"

namespace battle {

namespace {

constexpr float kBesideDistance = 1.3f;
constexpr float kOnDistance = 0.6f;
constexpr float kHallDistance = 0.5f;
/// The border of the outline's picture, in its own units.
constexpr float kOutlineBorder = 16;
constexpr float kShadeStep = 0.018f;
/// Of this many tiles, one shows each of the theme's three details.
constexpr uint32_t kDetailSpread = 5;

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
    const uint32_t variation = VariationOf(cell);
    const Color ground = (cell.x + cell.y) % 2 == 0 ? theme.evenColor : theme.oddColor;
    const float shade = theme.brightness - kShadeStep * static_cast<float>(variation % 3);
    tileRenderer->accent = (ground * shade).WithAlpha(1);
    tileRenderer->accent2 = theme.roundGroundColor;
    ShowGroundDetail(theme, variation / 3);
}

void Tile::ShowGroundDetail(const ChapterThemeConfig& theme, uint32_t variation) {
    const std::pair<Sprite, Color> details[] = {{theme.firstMaskTex, theme.mask1Color},
                                                {theme.secondmMaskTex, theme.mask2Color},
                                                {theme.thirdMaskTex, theme.mask3Color}};
    const uint32_t choice = variation % kDetailSpread;
    if (choice >= std::size(details) || !details[choice].first) return;
    std::tie(detailRenderer->sprite, detailRenderer->color) = details[choice];
    detailRenderer->GetTransform()->SetLocalEulerAngles({0, 90 * (variation / kDetailSpread % 4), 0});
    detailRenderer->SetActive(true);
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
