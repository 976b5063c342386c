#include "battle/ui/powers/BoosterUI.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/ui/powers/BoosterButton.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/controls/Button.h"

namespace battle {
namespace {

constexpr int kFirstChapterWithBoosters = 5;
constexpr int kFirstPrice = 50;
constexpr int kSecondPrice = 100;
constexpr int kLaterPrice = 200;

} // namespace

REGISTER_COMPONENT(BoosterUI)

bool BoosterUI::AreBoostersUnlocked() {
    return CurrentProgression().lastUnlockedChapter >= kFirstChapterWithBoosters;
}

int BoosterUI::CalculateBoosterCost(BoosterType type) {
    const int uses = GameManager::Instance()->BoosterUsageCount[type];
    if (uses == 0) return kFirstPrice;
    return uses == 1 ? kSecondPrice : kLaterPrice;
}

void BoosterUI::LeaveBoosterMode() {
    // A card offer that has just opened has set its own mode.
    if (GameUI::Instance()->CurrentUiState() != GameUIState::SelectDeckCardByBoosterState) return;
    const Ref<GameManager> game = GameManager::Instance();
    const bool areCardsOffered = game->GameState() == GameState::SuggestCard;
    game->ChangeUIState(areCardsOffered ? GameUIState::SelectCardState : GameUIState::GamePlayState);
}

void BoosterUI::InitView() {
    for (const Ref<BoosterButton>& button : boosterButtons) {
        button->InitView();
        GameManager::Instance()->BoosterUsageCount[button->BoosterType()] = 0;
    }
    boosterButton->onClick.Unsubscribe(this);
    boosterButton->onClick.Subscribe(this, &BoosterUI::OnBoosterButtonClicked);
    backButton->onClick.Unsubscribe(this);
    backButton->onClick.Subscribe(this, &BoosterUI::OnBackButtonClicked);
    Hide();
}

void BoosterUI::UpdateView(const std::vector<BoosterType>& boosters) {
    if (!AreBoostersUnlocked()) return HideBoosterButton();
    for (size_t i = 0; i < std::min(boosters.size(), boosterButtons.size()); ++i)
        boosterButtons[i]->UpdateView(boosters[i]);
}

void BoosterUI::ShowBoosterButton() {
    BoosterButtonView->SetActive(AreBoostersUnlocked());
}

void BoosterUI::HideBoosterButton() {
    BoosterButtonView->SetActive(false);
}

void BoosterUI::OnBoosterButtonClicked() {
    BetterDebug::Log("BoosterButton clicked");
    app::PlaySfx(EClipType::StandardBtn);
    // The panel hides the ability bar, so an aim could no longer be cancelled.
    GameUI::Instance()->DeactivateAbilities();
    GameManager::Instance()->ChangeUIState(GameUIState::SelectDeckCardByBoosterState);
    SetActive(true);
    UpdateBoosterGemNumbers();
}

void BoosterUI::UpdateBoosterGemNumbers() {
    for (const Ref<BoosterButton>& button : boosterButtons)
        button->UpdateCost();
}

void BoosterUI::OnBackButtonClicked() {
    BetterDebug::Log("Back button clicked");
    app::PlaySfx(EClipType::Error);
    LeaveBoosterMode();
}

} // namespace battle
