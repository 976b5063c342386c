#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

ENUM(TimeScaleState, None = 0, Normal = 1, Double = 2, Triple = 3, Quadruple = 4, Paused = 5, Slow = 6, SuperSlow = 7,
     CheatSuperSpeed = 8)

/// Owns the game speed: the battle speed that the player prefers, and the temporary states (paused, slowed) that others
/// impose for a moment. The main menu always runs at 1.
class TimeScaleHandler : public SceneSingleton<TimeScaleHandler> {
public:
    static bool IsPreferredGameSpeed(TimeScaleState state);

    void OnCreated() override;

    /// Takes the factors from the configuration, then applies the preferred speed.
    void Initialize();
    void LoadPreferredGameSpeed();
    void ApplyRemoteGameSpeedConfig();

    void ApplyPreferredGameSpeed();
    void ApplyTemporaryGameSpeed(TimeScaleState state);
    /// Triple becomes Double without the subscription privilege.
    void SetPreferredGameSpeed(TimeScaleState state);
    TimeScaleState ToggleGameSpeed();

    /// The preferred speed, after checking that the player is still entitled to it.
    TimeScaleState RefreshPreferredGameSpeedAccess();
    TimeScaleState GetGameSpeed() { return RefreshPreferredGameSpeedAccess(); }
    float GetGameSpeedValue();

    TimeScaleState PreferredGameSpeedState() const { return preferred; }
    TimeScaleState AppliedGameSpeedState() const { return applied; }

    bool IsCheatSuperSpeedEnabled() const { return cheatSuperSpeed; }
    void SetCheatSuperSpeed(bool enabled);
    void ToggleCheatSuperSpeed() { SetCheatSuperSpeed(!cheatSuperSpeed); }

private:
    /// True when it had to downgrade the preferred speed.
    bool ValidatePreferredGameSpeedAccess();
    void PersistPreferredGameSpeed() const;

    TimeScaleState preferred = TimeScaleState::Normal;
    TimeScaleState applied = TimeScaleState::Normal;
    bool cheatSuperSpeed = false;
    std::map<TimeScaleState, float> timeScaleMap = {
        {TimeScaleState::Normal, 1.1f},     {TimeScaleState::Double, 1.75f},         {TimeScaleState::Triple, 3.5f},
        {TimeScaleState::Quadruple, 2.5f},  {TimeScaleState::Paused, 0.0f},          {TimeScaleState::Slow, 0.5f},
        {TimeScaleState::SuperSlow, 0.25f}, {TimeScaleState::CheatSuperSpeed, 4.0f},
    };
};

} // namespace app
