#include "battle/flow/input/SelectionService.h"

#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"

namespace battle {

namespace {

constexpr float kPointerReach = 1000;
constexpr float kProbeReach = 100;

std::optional<RaycastHit> CastFromPointer(LayerMask layers) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return std::nullopt;
    return Physics::Raycast(camera->ScreenPointToRay(Input::PointerPosition()), kPointerReach, layers);
}

} // namespace

void SelectionService::Initialization() {
    _selectionConfig = *Asset<SelectionConfig>(std::string("design/battle/") + SelectionConfig::ASSET_NAME);
}

std::optional<Vec3> SelectionService::DetectTilePosition() const {
    const std::optional<RaycastHit> hit = CastFromPointer(_selectionConfig._groundLayer);
    if (!hit) return std::nullopt;
    return hit->point;
}

std::optional<SelectableData> SelectionService::DetectSelectableTile() const {
    const std::optional<RaycastHit> hit = CastFromPointer(_selectionConfig._tileLayer);
    if (!hit) return std::nullopt;
    return SelectableData{hit->point, hit->collider->Owner()};
}

Ref<SceneObject> SelectionService::DetectTileObject(Vec3 origin, Vec3 direction) const {
    const std::optional<RaycastHit> hit =
        Physics::Raycast({origin, direction}, kProbeReach, _selectionConfig._tileLayer);
    return hit ? hit->collider->Owner() : nullptr;
}

} // namespace battle
