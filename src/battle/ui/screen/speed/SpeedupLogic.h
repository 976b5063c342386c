#pragma once

#include "app/time/TimeScaleHandler.h"
#include "foundation/Prelude.h"

namespace battle {

class SpeedupView;

/// Cycles the player's preferred game speed, and keeps a view showing it.
class SpeedupLogic {
public:
    explicit SpeedupLogic(Ref<SpeedupView> view) : view(view) {}

    static std::string GetSpeedText(app::TimeScaleState state);

    void Initialize();
    void ToggleSpeed();
    app::TimeScaleState GetCurrentState() const;
    float GetCurrentSpeedValue() const;
    /// The preferred speed, once a speed that the player may no longer use has been dropped.
    app::TimeScaleState RefreshPreferredSpeedAccess() const;

private:
    Ref<SpeedupView> view;
};

} // namespace battle
