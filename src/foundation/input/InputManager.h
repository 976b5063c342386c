#pragma once

#include "engine/physics/Physics.h"
#include "foundation/Prelude.h"

namespace foundation {

/// Turns the first finger into presses, holds and clicks on the world, leaving out those on the interface. Every event
/// carries the world point under the finger, which is the origin when nothing is there.
class InputManager : public SceneSingleton<InputManager> {
public:
    static Event<Vec3>& OnClickDown();
    /// Every frame of a press that began on the world, the first included.
    static Event<Vec3>& OnHold();
    /// Any release over the world, wherever the press began.
    static Event<Vec3>& OnClickUp();
    /// After `OnClickUp`, for a press that was no drag.
    static Event<Vec3>& OnClicked();

    bool IsDragging() const { return isDragging; }
    /// The world point of the last press or release over the world.
    Vec3 FirstInputPos() const { return firstInputPos; }

    /// In screen pixels.
    static Vec3 MousePosition();
    /// Casts a ray from the main camera, and remembers what it hit.
    Vec3 GetMouseWorldPosition();
    /// What that ray hit, and during `OnClicked` what the finger came down on.
    Ref<SceneObject> GetRaycastObject() const;
    Vec3 GetHitPointPosition() const { return _lastHit.point; }
    /// The board's cell at that point.
    static Vec3 RoundedInputPosition(Vec3 worldPos);

    static bool IsPointerOverUIElement();
    /// Whether any of the objects is on the layer "UI", as an interface object is unless it was given another.
    static bool IsPointerOverUIElement(std::span<const Ref<SceneObject>> raycastResults);

    void OnFrame() override;

private:
    void Press();
    void Hold();
    void Release();
    bool IsDragTo(Vec3 point) const;

    LayerMask layerMask = LayerMask::Everything();
    FIELDS(layerMask)

    RaycastHit _lastHit{};
    RaycastHit pressHit{};
    Vec3 firstInputPos{0};
    /// In screen pixels.
    Vec2 pressPosition{0};
    bool isDragging = false;
    bool isClickedDown = false;
};

} // namespace foundation
