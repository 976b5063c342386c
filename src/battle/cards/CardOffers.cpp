#include "battle/cards/CardOffers.h"

#include "analytics/AnalyticManager.h"
#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/cards/UsefulHand.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"

namespace battle {

REGISTER_COMPONENT(CardOffers)

bool CardOffers::IsOfferDue() const {
    return cardSuggestRemain > 0;
}

bool CardOffers::AreCardSuggestionsDisabledByCheat() const {
    return !game->IsTutorial() && !game->offersCards;
}

void CardOffers::SuggestCards() {
    if (AreCardSuggestionsDisabledByCheat()) return;
    const auto lesson = BattleLesson::Running();
    if (lesson && lesson->IsBossStep()) return;
    ++cardSuggestRemain;
    CountSuggestion();
    if (lesson) lesson->OnStartSuggestedCard(game->totalCardSuggestCount);
    ReportOnFirstOffer("InGame_Event_InitialSuggestCard");

    const GameState state = game->GameState();
    const bool isInterrupted = state == GameState::Pause || state == GameState::ReviveConfirmation;
    if (cardSuggestRemain == 1 && !isInterrupted) ShowSuggestCards();
}

void CardOffers::CountSuggestion() {
    GameUI::Instance()->RefreshCardCounter(++game->totalCardSuggestCount);
}

void CardOffers::ShowSuggestCards() {
    if (game->IsChapterEnd()) return ReportOnFirstOffer("InGame_Event_BlockedChapterEnd");
    ReportOnFirstOffer("InGame_Event_InitialSuggestCard_Showing");
    game->CancelDeckItem();
    if (openOffer) return Open(*openOffer);
    const CardKeys hand = DrawCardSystem::Instance()->GetSuggestionCard();
    Open(game->IsTutorial() ? hand : MadeUseful(hand));
}

void CardOffers::DoneSuggestCard() {
    LevelManager::Instance()->HidePlacementGuides();
    if (cardSuggestRemain == 0) return ReportOnFirstOffer("InGame_Event_InitialSuggestCard_Skipped");

    ReportOnFirstOffer("InGame_Event_InitialSuggestCard_Done");
    --cardSuggestRemain;
    openOffer.reset();
    DrawCardSystem::Instance()->EnterNextStep();
    PathManager::Instance()->RemoveArrows();
    game->SetState(GameState::Play); // last, for it opens the next offer
}

void CardOffers::RefreshCards() {
    Open(MadeUseful(DrawCardSystem::Instance()->GetRefreshedCard()));
}

void CardOffers::ShowCheatSuggestCards(const CardKeys& keys) {
    if (keys.empty() || game->IsChapterEnd()) return;
    const bool replacesOffer = game->GameState() == GameState::SuggestCard && cardSuggestRemain > 0;
    game->CancelDeckItem();
    cardSuggestRemain = 1;
    if (!replacesOffer) CountSuggestion();
    Open(keys);
}

void CardOffers::Open(CardKeys keys) {
    openOffer = keys;
    game->SetState(GameState::SuggestCard);
    ShowHand(keys);
}

void CardOffers::ShowHand(const CardKeys& keys) {
    GameUI::Instance()->UpdateDeck(AppData::Instance()->GetSuggestedCards(keys, &TurretManager::NextInBattleLevel));
    PathManager::Instance()->PlaceArrowOnRoad();
}

void CardOffers::GetExtraRangeCards() {
    ShowHand({"Move", "ExtraRange", "UpgradeTurret Vulcan"});
}

void CardOffers::GetMoveCards() {
    ShowHand({"Move", "Move", "Move"});
}

void CardOffers::GetSwitchCards() {
    ShowHand({"ExtraRange", "ExtraRange", "ExtraRange"});
}

void CardOffers::ReportOnFirstOffer(const char* eventName) const {
    if (!game->IsTutorial() && game->totalCardSuggestCount == 1) analytics::AnalyticManager::LogEvent(eventName);
}

} // namespace battle
