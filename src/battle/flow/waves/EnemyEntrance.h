#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

/// The portal that stands at one path's open end, and follows it as the path grows.
class EnemyEntrance : public Component {
public:
    void Init(int pathIndex) { positionIndex = pathIndex; }
    /// Grows in or shrinks away.
    void SetOpen(bool open);

    void OnBound() override;
    void OnFrame() override;

private:
    Ref<Transform> particle;
    float scaleDuration = 0.25f;
    Ease scaleInEase = Ease::OutBack;
    Ease scaleOutEase = Ease::InBack;
    FIELDS(particle, scaleDuration, scaleInEase, scaleOutEase)

    int positionIndex = -1;
    bool isOpen = false;
    Vec3 particleDefaultScale{1};
};

} // namespace battle
