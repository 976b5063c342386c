#include "battle/ui/powers/AbilityUI.h"

#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/screen/speed/SpeedupView.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace battle {
namespace {

constexpr float kBoosterCooldownSeconds = 60;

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
