#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

ENUM(TimeScaleState, None = 0, Normal = 1, Double = 2, Triple = 3, Quadruple = 4, Paused = 5, Slow = 6, SuperSlow = 7,
     CheatSuperSpeed = 8)

class TimeScaleHandler;

/// While it lives, the battle's time stands still, whatever speed is chosen meanwhile. Whatever must stop the battle
/// keeps one, so that nobody can set it going under another. A window's is `HoldsTime`, in its template.
class TimeHold {
public:
    TimeHold() = default;
    TimeHold(TimeHold&& other) noexcept : clock(std::exchange(other.clock, {})) {}
    TimeHold& operator=(TimeHold&& other) noexcept;
    ~TimeHold() { Release(); }

    void Release();
    explicit operator bool() const { return bool(clock); }

private:
    friend class TimeScaleHandler;
    explicit TimeHold(Ref<TimeScaleHandler> clock) : clock(std::move(clock)) {}

    Ref<TimeScaleHandler> clock;
};

/// Owns the game speed: the battle speed that the player prefers, and a temporary one, as while an ability is aimed.
/// Both rest while somebody holds time or the game has lost the focus. Only a battle stops; the main menu always runs
/// at 1.
class TimeScaleHandler : public SceneSingleton<TimeScaleHandler> {
public:
    static bool IsPreferredGameSpeed(TimeScaleState state);

    void OnCreated() override;
    void OnAppFocus(bool hasFocus) override;

    /// Takes the factors from the configuration, then applies the preferred speed.
    void Initialize();
    void LoadPreferredGameSpeed();
    void ApplyRemoteGameSpeedConfig();

    void ApplyPreferredGameSpeed();
    void ApplyTemporaryGameSpeed(TimeScaleState state);
    /// Empty, and without effect, when there is no handler.
    [[nodiscard]] static TimeHold HoldTime();
    bool IsHeld() const;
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
    friend class TimeHold;
    void SetTimeScale();
    /// True when it had to downgrade the preferred speed.
    bool ValidatePreferredGameSpeedAccess();
    void PersistPreferredGameSpeed() const;

    TimeScaleState preferred = TimeScaleState::Normal;
    TimeScaleState applied = TimeScaleState::Normal;
    bool cheatSuperSpeed = false;
    int holds = 0;
    std::map<TimeScaleState, float> timeScaleMap = {
        {TimeScaleState::Normal, 1.1f},     {TimeScaleState::Double, 1.75f},         {TimeScaleState::Triple, 3.5f},
        {TimeScaleState::Quadruple, 2.5f},  {TimeScaleState::Paused, 0.0f},          {TimeScaleState::Slow, 0.5f},
        {TimeScaleState::SuperSlow, 0.25f}, {TimeScaleState::CheatSuperSpeed, 4.0f},
    };
};

} // namespace app
