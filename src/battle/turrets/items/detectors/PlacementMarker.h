#pragma once

#include "foundation/Prelude.h"

namespace engine {
class WorldRenderer;
}

namespace battle {

/// The ring or plate under a held item, which shows whether it may be placed there.
class PlacementMarker : public Component {
public:
    virtual void Enable() { placableView->SetActive(true); }
    virtual void Disable() { placableView->SetActive(false); }
    virtual void UpdateVisuals(bool state);
    bool IsShown() const { return placableView->IsActive(); }
    bool LastState() const { return lastState; }

protected:
    Ref<SceneObject> placableView;
    Ref<WorldRenderer> meshRenderer;
    Color placableMaterial = Color::Green();
    Color nonePlacableMaterial = Color::Red();
    /// A child of the marker.
    Ref<Transform> startRayPosition;
    FIELDS(placableView, meshRenderer, placableMaterial, nonePlacableMaterial, startRayPosition)

    /// The way to `startRayPosition`, whatever the scale of an item that is still popping in.
    Vec3 RayOffset() const { return GetTransform()->TransformDirection(startRayPosition->LocalPosition()); }
    Vec3 RayStart() const { return GetTransform()->Position() + RayOffset(); }

    bool lastState = false;
};

} // namespace battle
