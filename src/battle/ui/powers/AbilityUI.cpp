#include "battle/ui/powers/AbilityUI.h"

#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/screen/speed/SpeedupView.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "data/save/run/SaveChapterModel.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace battle {
namespace {

constexpr float kBoosterCooldownSeconds = 60;
/// Saved cooldowns up to this are dropped.
constexpr float kNegligibleCooldown = 5;

void RestoreAbility(AbilityButton& button, int upgradeLevel, float cooldown) {
    for (const Ref<BaseAbility>& ability : GameManager::Instance()->SelectedAbilities()) {
        if (ability->AbilityType() != button.AbilityType()) continue;
        for (int level = 0; level < std::min(upgradeLevel, AppData::MAX_UPGRADE_LEVEL); ++level)
            ability->DoUpgrade();
    }
    if (cooldown > kNegligibleCooldown) button.AddCooldown(cooldown);
}

} // namespace

REGISTER_COMPONENT(AbilityUI)

void AbilityUI::InitView() {
    _speedupLogic = std::make_shared<SpeedupLogic>(speedupView);
    speedupView->Initialize(_speedupLogic);
    _speedupLogic->Initialize();
    GameManager::Instance()->Subscribe(this, &AbilityUI::OnGameStateChanged);
    for (const Ref<AbilityButton>& button : abilityButtons)
        button->InitView();

    const bool maySpeedUp = CurrentProgression().lastUnlockedChapter > 0;
    speedupView->SetActive(maySpeedUp);
    speedupView->CanShowSpeedup(maySpeedUp);
    if (speedUpBackgroundPanel) speedUpBackgroundPanel->SetActive(maySpeedUp);
}

void AbilityUI::UpdateView(const std::vector<Ref<BaseAbility>>& abilities) {
    for (size_t i = 0; i < std::min(abilities.size(), abilityButtons.size()); ++i)
        abilityButtons[i]->UpdateView(abilities[i]);
}

void AbilityUI::Show() {
    const auto lesson = BattleLesson::Running();
    if (lesson && !lesson->IsBossStep()) return;
    for (const Ref<AbilityButton>& button : abilityButtons)
        button->Show();
    speedupView->Show();
    SetActive(true);
    ShowBoosterCooldown();
}

void AbilityUI::Hide() {
    SetActive(false);
    for (const Ref<AbilityButton>& button : abilityButtons)
        button->Hide();
    speedupView->Hide();
}

void AbilityUI::OnGameStateChanged() {
    const bool isPlaying = GameManager::Instance()->GameState() == GameState::Play;
    speedupView->SetInteractable(isPlaying);
    for (const Ref<AbilityButton>& button : abilityButtons)
        button->GetButton()->SetInteractable(isPlaying);
}

Ref<AbilityButton> AbilityUI::FindButton(AbilityType type) const {
    for (const Ref<AbilityButton>& button : abilityButtons) {
        if (button->AbilityType() == type) return button;
    }
    return {};
}

void AbilityUI::UpdateAbilityOnSelect(AbilityType type) {
    ResetAbilityButtons();
    if (const Ref<AbilityButton> button = FindButton(type)) button->SetSelected(true);
}

void AbilityUI::ActiveAbility(AbilityType type) {
    if (const Ref<AbilityButton> button = FindButton(type)) button->ActiveAbility();
}

void AbilityUI::ResetAbilityButtons() {
    for (const Ref<AbilityButton>& button : abilityButtons)
        button->SetSelected(false);
}

void AbilityUI::FetchSpeedText() {
    if (_speedupLogic) _speedupLogic->GetCurrentSpeedValue();
}

void AbilityUI::BoosterButtonCooldownActivate() {
    AddCooldown(kBoosterCooldownSeconds);
}

void AbilityUI::AddCooldown(float seconds) {
    boosterCooldown.Start(seconds);
    ShowBoosterCooldown();
}

bool AbilityUI::Save(SaveChapterModel& run) const {
    if (abilityButtons.size() < 2) return false;
    run.ability1UpgradeLevel = abilityButtons[0]->CurrentUpgradeLevel();
    run.ability2UpgradeLevel = abilityButtons[1]->CurrentUpgradeLevel();
    run.ability1Cooldown = abilityButtons[0]->TotalSecondsLeft();
    run.ability2Cooldown = abilityButtons[1]->TotalSecondsLeft();
    run.boosterCooldown = static_cast<float>(TimeLeft());
    return true;
}

void AbilityUI::Restore(const SaveChapterModel& run) {
    if (abilityButtons.size() > 0) RestoreAbility(*abilityButtons[0], run.ability1UpgradeLevel, run.ability1Cooldown);
    if (abilityButtons.size() > 1) RestoreAbility(*abilityButtons[1], run.ability2UpgradeLevel, run.ability2Cooldown);
    if (run.boosterCooldown > kNegligibleCooldown) AddCooldown(run.boosterCooldown);
}

void AbilityUI::OnFrame() {
    if (TimeLeft() != shownTimeLeft) ShowBoosterCooldown();
}

void AbilityUI::ShowBoosterCooldown() {
    shownTimeLeft = TimeLeft();
    boosterButton->SetInteractable(shownTimeLeft == 0);
    cooldownPanel->SetActive(shownTimeLeft > 0);
    boosterCooldownImage->SetFillAmount(static_cast<float>(shownTimeLeft) / kBoosterCooldownSeconds);
    booterCooldownText->SetText(SecondsText(static_cast<float>(shownTimeLeft)));
}

} // namespace battle
