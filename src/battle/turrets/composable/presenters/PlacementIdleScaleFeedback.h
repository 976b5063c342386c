#pragma once

#include "battle/turrets/composable/presenters/TowerPresenter.h"
#include "engine/tween/Tween.h"

namespace battle {

/// Makes a placed tower breathe.
class PlacementIdleScaleFeedback : public TowerPresenter {
private:
    void Attach(BaseTurret& tower) override;
    void Detach(BaseTurret& tower) override;
    void Play();
    void Stop();

    /// The tower's view, unless it is set.
    OptionalRef<Transform> animatedTarget;
    float scaleMultiplier = 1.06f;
    float duration = 0.8f;
    float delay = 1;
    FIELDS(animatedTarget, scaleMultiplier, duration, delay)

    std::optional<Vec3> originalScale;
    Tween breathing;
};

} // namespace battle
