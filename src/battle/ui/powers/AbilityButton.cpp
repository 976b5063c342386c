#include "battle/ui/powers/AbilityButton.h"

#include "app/AppUI.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/camera/CameraService.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/ui/powers/AbilityStarHandlerUI.h"
#include "battle/ui/powers/TimeReductionEffect.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Messages.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {
namespace {

constexpr float kLongestFirstBeatDelay = 0.4f;
constexpr int kBeats = 2;
/// A count that falls by more than this between two readings has jumped.
constexpr float kLargestNormalStep = 1.5f;

void Refuse(const char* messageKey) {
    app::ShowToast(Localize(messageKey), Color::Red());
}

} // namespace

REGISTER_COMPONENT(AbilityButton)

void AbilityButton::InitView() {
    selectedView->SetActive(false);
    cancelImage->SetActive(false);
    abilityButton->onClick.Unsubscribe(this);
    abilityButton->onClick.Subscribe(this, &AbilityButton::ToggleAbility);
    abilityButton->SetInteractable(true);
    Hide();
}

void AbilityButton::OnEnabled() {
    AbilityInGameData::OnUpgrade.Subscribe(this, &AbilityButton::OnUpgradeAbility);
    ShowUpgrades();
    StartRoutine(BeatNowAndThen());
    RestartCountdown();
}

void AbilityButton::OnDisabled() {
    AbilityInGameData::OnUpgrade.Unsubscribe(this);
    StopPulse();
}

void AbilityButton::UpdateView(Ref<BaseAbility> shownAbility) {
    ability = shownAbility;
    const AbilityData& definition = ability->InGameData()->StaticData();
    BetterDebug::Log("{} + {}", EnumName(AbilityType()), definition.abilityName);
    abilityIcon->SetSprite(definition.sprite);
    abilityButton->GetImage()->SetColor(filledColor);
    abilityButton->SetInteractable(true);
    if (!abilityStarHandlerUI->IsInitialized())
        abilityStarHandlerUI->Init(static_cast<int>(definition.staticUpgradeData.size()) + 1);
    ShowUpgrades();
}

void AbilityButton::OnUpgradeAbility(const AbilityInGameData& upgraded) {
    if (upgraded.StaticData().abilityType == AbilityType()) ShowUpgrades();
}

void AbilityButton::ShowUpgrades() {
    if (IsActive()) abilityStarHandlerUI->ShowUpgrades(CurrentUpgradeLevel());
}

data::AbilityType AbilityButton::AbilityType() const {
    return ability ? ability->AbilityType() : data::AbilityType::None;
}

int AbilityButton::RecoveryTimeSeconds() const {
    return ability ? TruncateToInt(ability->CoolDown()) : 0;
}

int AbilityButton::CurrentUpgradeLevel() const {
    return ability && ability->InGameData() ? ability->InGameData()->UpgradeLevel() : 0;
}

void AbilityButton::SetSelected(bool selected) {
    GameManager::Instance()->CameraService().ChangeState(selected ? ECameraState::AbilityDragging
                                                                  : ECameraState::Normal);
    isSelected = selected;
    selectedView->SetActive(selected);
    cancelImage->SetActive(selected);
}

void AbilityButton::ToggleAbility() {
    app::PlaySfx(EClipType::StandardBtn);
    if (isSelected) {
        GameManager::Instance()->CancelSelectedAbiliy(AbilityType());
        return SetSelected(false);
    }
    if (!ability) return Refuse(Messages::FinishChapterThree);
    if (cooldown.IsRunning()) return Refuse(Messages::NotTimeYet);
    GameManager::Instance()->SelectAbility(AbilityType());
    GameUI::Instance()->ResetAbilityButtons();
    SetSelected(true);
}

void AbilityButton::Show() {
    ShowCooldown(TotalSecondsLeft());
}

void AbilityButton::Hide() {
    ShowCooldown(0);
}

void AbilityButton::ActiveAbility() {
    UpdateView(ability);
    AddCooldown(static_cast<float>(RecoveryTimeSeconds()));
}

void AbilityButton::ResetCooldownTimer() {
    AddCooldown(0);
}

void AbilityButton::AddCooldown(float seconds) {
    cooldown.Start(seconds);
    StopPulse();
    RestartCountdown();
}

void AbilityButton::RestartCountdown() {
    countdown.Cancel();
    countdown = StartRoutine(UpdateCooldownTimer());
}

Task<> AbilityButton::UpdateCooldownTimer() {
    float left = TotalSecondsLeft();
    ShowCooldown(left);
    while (left > 0) {
        co_await Until([left, this] { return TotalSecondsLeft() != left; });
        const float before = std::exchange(left, TotalSecondsLeft());
        if (before - left > kLargestNormalStep) timeReductionEffect->ShowReductionTime(left - before);
        ShowCooldown(left);
    }
}

void AbilityButton::ShowCooldown(float secondsLeft) {
    const bool isCooling = secondsLeft > 0;
    cooldownText->SetText(isCooling ? SecondsText(secondsLeft) : "");
    cooldownText->SetActive(isCooling);
    slider->SetActive(isCooling);
    const float share = InverseLerp(0, static_cast<float>(RecoveryTimeSeconds()), secondsLeft);
    cooldownImage->SetFillAmount(share);
    cooldownRing->SetFillAmount(1 - share);
}

Task<> AbilityButton::BeatNowAndThen() {
    co_await Seconds(Random::Cosmetic().Range(0.0f, kLongestFirstBeatDelay));
    while (true) {
        co_await Seconds(heartbeatIntervalSeconds);
        if (ability && !cooldown.IsRunning()) PlayHeartbeatBurst();
    }
}

void AbilityButton::PlayHeartbeatBurst() {
    _scaleSeq.Stop();
    _scaleSeq = Sequence::Create(this, {.useUnscaledTime = ignoreTimeScale});
    for (int beat = 0; beat < kBeats; ++beat) {
        _scaleSeq.Chain(TweenUtils::DOScale(root, heartbeatScale, heartbeatUpDuration, {.ease = heartbeatUpEase}))
            .Chain(TweenUtils::DOScale(root, 1.0f, heartbeatDownDuration, {.ease = heartbeatDownEase}));
    }
}

void AbilityButton::StopPulse() {
    _scaleSeq.Stop();
    root->SetLocalScale(Vec3(1));
}

} // namespace battle
