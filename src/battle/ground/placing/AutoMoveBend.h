#pragma once

#include "foundation/Prelude.h"

namespace engine {
class WorldRenderer;
}

namespace battle {

/// The handle by which a held item is dragged. It knows whether the finger came down on it, and trails behind the
/// item as that moves.
class AutoMoveBend : public Component {
public:
    /// True from a press on its collider until the release.
    bool IsSelected();
    void OnPointerDown();
    void OnPointerUp();
    void SetAlpha(float alpha);

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void FollowFinger();
    bool IsUnder(Vec2 screenPoint) const;
    Vec2 WantedBend(Vec3 movement) const;

    OptionalRef<Transform> movementTarget;
    float bendStrength = 0.3f;
    float maxBend = 0.18f;
    float returnSpeed = 5;
    float moveThreshold = 0.001f;
    bool useUnscaledTime = true;
    bool compensateObjectRotation = true;
    float pointerDownAlpha = 0.7f;
    float pointerUpAlpha = 0.5f;
    FIELDS(movementTarget, bendStrength, maxBend, returnSpeed, moveThreshold, useUnscaledTime, compensateObjectRotation,
           pointerDownAlpha, pointerUpAlpha)

    bool isSelected = false;
    Vec3 lastPosition{0};
    Vec2 currentBend{0};
    Ref<WorldRenderer> rend;
};

} // namespace battle
