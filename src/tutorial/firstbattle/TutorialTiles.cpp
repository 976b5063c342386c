#include "tutorial/firstbattle/TutorialTiles.h"

#include "battle/ground/BoardGeometry.h"
#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ui/UiSafeDestroy.h"

namespace tutorial {

namespace {
constexpr float kSameTileDistance = 0.05f;
constexpr float kTapReach = 1.6f;
constexpr float kShortestBlink = 0.05f;
} // namespace

REGISTER_COMPONENT(TutorialTiles)

void TutorialTiles::SetTutorialTiles(const std::vector<Vec3>& positions, bool active) {
    ClearTutorialTiles();
    for (const Vec3& position : positions) {
        const Ref<SceneObject> tile = greenTile.Instantiate();
        tile->GetTransform()->SetPosition(position);
        _instantiatedTiles.push_back(tile);
        for (const Ref<SpriteRenderer>& renderer : tile->GetComponentsInChildren<SpriteRenderer>(true))
            _tutorialTileSpriteColors.push_back({renderer, renderer->color.a});
    }
    SetTutorialTilesActive(active);
}

void TutorialTiles::PreparePlacementTiles(std::vector<Vec3> positions, Vec3 dragEnd, bool active) {
    const auto isDragEnd = [dragEnd](Vec3 position) { return Distance(position, dragEnd) < kSameTileDistance; };
    if (std::ranges::none_of(positions, isDragEnd)) positions.push_back(dragEnd);
    SetTutorialTiles(positions, active);
}

void TutorialTiles::SetTutorialTilesActive(bool active) {
    for (const Ref<SceneObject>& tile : _instantiatedTiles) {
        if (tile) tile->SetActive(active);
    }
    elapsed = 0;
    ApplyTutorialTileBlinkColor(0);
}

void TutorialTiles::ClearTutorialTiles() {
    for (const Ref<SceneObject>& tile : std::exchange(_instantiatedTiles, {}))
        UiSafeDestroy::DestroySceneObject(tile);
    _tutorialTileSpriteColors.clear();
}

std::optional<Vec3> TutorialTiles::NearestTile(Vec3 point) const {
    std::optional<Vec3> nearest;
    for (const Ref<SceneObject>& tile : _instantiatedTiles) {
        if (!tile) continue;
        const Vec3 position = tile->GetTransform()->Position();
        if (!nearest || SqrDistance(position, point) < SqrDistance(*nearest, point)) nearest = position;
    }
    return nearest;
}

bool TutorialTiles::HasTileWithin(Vec3 point, float distance) const {
    const std::optional<Vec3> nearest = NearestTile(point);
    return nearest && Distance(*nearest, point) < distance;
}

bool TutorialTiles::IsTapNear(Vec3 point) const {
    return std::ranges::any_of(_instantiatedTiles, [point](const Ref<SceneObject>& tile) {
        if (!tile) return false;
        const Ref<Collider> collider = tile->GetComponentInChildren<Collider>();
        const Vec3 closest = collider ? collider->ClosestPoint(WithY(point, 0)) : tile->GetTransform()->Position();
        return battle::DistanceXZ(closest, point) <= kTapReach;
    });
}

void TutorialTiles::OnFrame() {
    elapsed += Time::RealDelta();
    ApplyTutorialTileBlinkColor(PingPong(elapsed / std::max(greenTileBlinkDuration, kShortestBlink), 1));
}

void TutorialTiles::ApplyTutorialTileBlinkColor(float fade) {
    for (const Blinker& blinker : _tutorialTileSpriteColors) {
        if (blinker.renderer) blinker.renderer->color.a = Lerp(blinker.alpha, greenTileBlinkMinAlpha, fade);
    }
}

} // namespace tutorial
