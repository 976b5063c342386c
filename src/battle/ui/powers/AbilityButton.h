#pragma once

#include "battle/ui/powers/BattleCooldown.h"
#include "data/enums/CardTypes.h"
#include "engine/tween/Sequence.h"
#include "foundation/tween/UIMotion.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace data {
class AbilityInGameData;
}

namespace battle {

class AbilityStarHandlerUI;
class BaseAbility;
class TimeReductionEffect;

/// One ability's button: a tap starts aiming and a second one cancels. It keeps the ability's cooldown, and beats now
/// and then while the ability is ready.
class AbilityButton : public Component, public IUIView {
public:
    void InitView() override;
    void UpdateView(Ref<BaseAbility> shownAbility);
    void SetSelected(bool selected);
    /// These write and clear the cooldown's text.
    void Show();
    void Hide();

    /// Starts the full cooldown.
    void ActiveAbility();
    /// Resumes a saved cooldown.
    void AddCooldown(float seconds);
    void ResetCooldownTimer();
    float TotalSecondsLeft() const { return cooldown.SecondsLeft(); }

    /// `None` and 0 on a button without an ability.
    data::AbilityType AbilityType() const;
    int CurrentUpgradeLevel() const;
    bool IsSelected() const { return isSelected; }
    Ref<Button> GetButton() const { return abilityButton; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ToggleAbility();
    void OnUpgradeAbility(const AbilityInGameData& upgraded);
    void ShowUpgrades();
    void RestartCountdown();
    Task<> UpdateCooldownTimer();
    void ShowCooldown(float secondsLeft);
    Task<> BeatNowAndThen();
    /// A whole cooldown, with the upgrades so far.
    int RecoveryTimeSeconds() const;
    void PlayHeartbeatBurst();
    void StopPulse();

    /// The part that beats.
    Ref<Transform> root;
    Ref<Image> abilityIcon;
    Ref<SceneObject> selectedView;
    Ref<Button> abilityButton;
    Ref<Text> cooldownText;
    /// Filled by the share that is left, and by the share that has passed.
    Ref<Image> cooldownImage, cooldownRing;
    Ref<AbilityStarHandlerUI> abilityStarHandlerUI;
    /// Shown during the cooldown.
    Ref<SceneObject> slider;
    Ref<SceneObject> cancelImage;
    Ref<TimeReductionEffect> timeReductionEffect;
    /// The colour that the button takes once it has an ability.
    Color filledColor;
    float heartbeatScale = 1.035f;
    float heartbeatUpDuration = UIMotion::EnterDuration() * 0.5f;
    float heartbeatDownDuration = UIMotion::EnterDuration() * 0.75f;
    float heartbeatIntervalSeconds = 15;
    Ease heartbeatUpEase = Ease::OutCubic;
    Ease heartbeatDownEase = Ease::OutCubic;
    bool ignoreTimeScale = true;
    FIELDS(root, abilityIcon, selectedView, abilityButton, cooldownText, cooldownImage, cooldownRing,
           abilityStarHandlerUI, slider, cancelImage, timeReductionEffect, filledColor, heartbeatScale,
           heartbeatUpDuration, heartbeatDownDuration, heartbeatIntervalSeconds, heartbeatUpEase, heartbeatDownEase,
           ignoreTimeScale)

    Ref<BaseAbility> ability;
    BattleCooldown cooldown;
    bool isSelected = false;
    TaskHandle countdown;
    Sequence _scaleSeq;
};

} // namespace battle
