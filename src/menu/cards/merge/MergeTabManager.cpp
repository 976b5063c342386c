#include "menu/cards/merge/MergeTabManager.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/RarityResources.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/collection/views/OwnedCardView.h"
#include "menu/cards/merge/MergeFamily.h"
#include "menu/cards/merge/MergeJokerController.h"
#include "menu/cards/merge/MergeLists.h"
#include "menu/cards/merge/MergeScreenView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {
namespace {

using app::NavigationManager;
using app::PlaySfx;
using app::UIScreenName;
using data::EClipType;
using Rules = CardProgressionRules;

/// One for each step from the lowest rank to the highest.
constexpr int kMergeAllPasses = static_cast<int>(Rules::MaxRank) - 1;

void Tell(std::string_view messageKey, bool playSfx = true) {
    app::ShowToast(Localize(messageKey), Color::White(), playSfx);
}

template <class Card>
void AnnounceMerge() {
    Tell("_MSG_MERGE_COMPLETED", !MergeFamily<Card>::kIsTurret);
    PlaySfx(EClipType::MergeFinished);
}

/// Merges all that can be merged, and gives the cards to show for it.
template <class Card>
Cards<Card> CalculateMergeAllResult() {
    AppData& appData = *AppData::Instance();
    for (int pass = 0; pass < kMergeAllPasses; ++pass)
        (appData.*MergeFamily<Card>::kMergeAllPass)();
    const Cards<Card> made = std::exchange(appData.*MergeFamily<Card>::kMergeAllResult, {});
    return SurvivorsOfMergeAll(made, OwnedCards<Card>());
}

void ShowInfo() {
    NavigationManager::Instance()->ShowPopup(UIScreenName::MergeTabGuideView);
}

} // namespace

template <class Card>
void MergeTabManager<Card>::OnCreated() {
    view = GetComponent<MergeScreenView>();
    _jokerController = GetComponent<MergeJokerController>();
    view->backButton->onClick.Subscribe(this, &MergeTabManager::OnBackClicked);
    view->mergeButton->onClick.Subscribe(this, [this] { Start(Merge()); });
    view->mergeAllButton->onClick.Subscribe(this, &MergeTabManager::MergeAll);
    view->mergeAllButton->SetMeaning("all cards");
    view->infoButton->onClick.Subscribe(this, ShowInfo);
    _jokerController->OnPicked.Subscribe(this, &MergeTabManager::SelectJokerCard);
    _jokerController->OnSlotRemoved.Subscribe(this, [this] { ResetMergeSelection(); });
}

template <class Card>
void MergeTabManager<Card>::Show(ScreenDataPtr data) {
    const auto items = std::dynamic_pointer_cast<ItemViewData>(data);
    sortedCards = items ? SortForMerging((*items).*MergeFamily<Card>::kOfferedCards) : Cards<Card>();
    ResetMergeSelection(false);
    view->mergeScrollRect->SetVerticalNormalizedPosition(1);
}

template <class Card>
void MergeTabManager<Card>::ConfigureGrid() {
    visibleCards = sortedCards;
    std::erase_if(visibleCards, [this](const CardPtr<Card>& card) { return selection.Holds(card); });
    const auto bind = [this](Ref<OwnedCardView<Card>> cell, int index) {
        const CardPtr<Card>& card = visibleCards.at(static_cast<size_t>(index));
        cell->Show(MakeViewData(card));
        cell->SetNotMergeableVisible(!selection.Accepts(*card));
    };
    const int count = static_cast<int>(visibleCards.size());
    view->grid->template Configure<OwnedCardView<Card>>(view->mergeScrollRect, view->cardTemplate, count, bind);
    const bool hasJoker = _jokerController->RefreshDeck(count, selection.UsableJokerRank());
    const auto isAccepted = [this](const CardPtr<Card>& card) { return selection.Accepts(*card); };
    const bool completesMerge =
        hasJoker && Rules::IsMergeSelectionComplete(selection.First()->rarityType, selection.Count() + 1);
    // The joker stands at the top, where somebody who has scrolled to his pair would not look for it.
    if (completesMerge && std::ranges::none_of(visibleCards, isAccepted))
        view->mergeScrollRect->SetVerticalNormalizedPosition(1);
}

template <class Card>
void MergeTabManager<Card>::UpdateButtonPosition(Ref<SceneObject> cardObject, CardPtr<Card> card) {
    const bool isAllowed = tutorialAllowedButton && tutorialAllowedButton->Owner()->IsInside(cardObject);
    if (!card || (_tutorialCardGateActive && !isAllowed)) return;
    if (!Rules::CanRankUp(card->rarityType)) return Tell("_MSG_MAXIMUM_RARITY_REACHED");
    if (!selection.Matches(*card)) return Tell("_MSG_SAME_RARITY_REQUIRED");
    if (selection.Holds(card)) {
        PlaySfx(EClipType::Cancel);
        return ResetMergeSelection();
    }
    if (!selection.IsComplete()) SelectCard(card, RectTransform::Of(cardObject)->WorldCenter());
}

template <class Card>
void MergeTabManager<Card>::SelectCard(const CardPtr<Card>& card, Vec3 from) {
    const int slot = selection.Count();
    selection.Add(card);
    if (selection.First() == card) ShowPreview(*card);

    while (std::ssize(slotCardPool) <= slot) {
        slotCardPool.push_back(view->cardTemplate.template Instantiate<OwnedCardView<Card>>(Owner()));
        slotCardPool.back()->SetActive(false);
    }
    const Ref<OwnedCardView<Card>> slotCard = slotCardPool[slot];
    slotCard->UpdateOnlyView(MakeViewData(card));
    slotCard->Button()->onClick.Subscribe(this,
                                          [this, slotCard, card] { UpdateButtonPosition(slotCard->Owner(), card); });
    view->MoveIntoSlot(slotCard->Owner(), slot, from);
    OnSlotFilled();
}

template <class Card>
void MergeTabManager<Card>::ShowPreview(const Card& card) {
    const CardPtr<Card> raised = CopyCard(card);
    raised->rarityType = static_cast<RarityType>(static_cast<int>(card.rarityType) + 1);
    view->ShowComparison(card.rarityType, RankedStats(card), RankedStats(*raised));
    view->previewCard->template GetComponent<OwnedCardView<Card>>()->UpdateOnlyView(MakeViewData(raised));
}

template <class Card>
void MergeTabManager<Card>::SelectJokerCard(Vec3 from, RarityType rank) {
    if (!selection.First()) return Tell("_MSG_NOT_ENOUGH_CARDS");
    if (selection.First()->rarityType != rank) return Tell("_MSG_SAME_RARITY_REQUIRED");
    if (!selection.UsableJokerRank()) return;
    const Ref<SceneObject> joker = _jokerController->TrySelect(rank);
    if (!joker) return;
    view->MoveIntoSlot(joker, selection.Count(), from);
    selection.AddJoker();
    OnSlotFilled();
}

template <class Card>
void MergeTabManager<Card>::OnSlotFilled() {
    if (selection.IsComplete()) view->ShowComplete();
    ConfigureGrid();
}

template <class Card>
void MergeTabManager<Card>::ResetMergeSelection(bool animate) {
    selection.Clear();
    _jokerController->Reset();
    for (const Ref<OwnedCardView<Card>>& slotCard : slotCardPool)
        slotCard->SetActive(false);
    view->ShowEmpty(animate);
    ConfigureGrid();
}

template <class Card>
Task<> MergeTabManager<Card>::Merge() {
    co_await Seconds(view->BeginMergeAnimation());
    const Finally leave([this] {
        view->EndMergeAnimation();
        ReturnToCollection();
    });
    OnMergeButtonClick();
}

template <class Card>
void MergeTabManager<Card>::OnMergeButtonClick() {
    using Family = MergeFamily<Card>;
    const MergeSelection<Card> chosen = std::exchange(selection, {});
    if (!chosen.IsComplete()) return;
    const auto merged = Family::kMerge(chosen.First(), CurrentInventory(), chosen.Ingredients(), chosen.JokerCount());
    if (!merged) return;

    CurrentPlayerData().inventory = merged.inventory;
    QuestDataCollector::Report(QuestDataType::Merge, Family::kName, 1, false);
    Hub().SaveProfile();
    Family::kShowResult(merged.card);
    AnnounceMerge<Card>();
}

template <class Card>
void MergeTabManager<Card>::MergeAll() {
    using Family = MergeFamily<Card>;
    ResetMergeSelection();
    if (!CardQueries<Card>::IsAnyMergeable()) return Tell("_MSG_NOT_ENOUGH_CARDS");

    Family::kShowAllResults(CalculateMergeAllResult<Card>());
    Hub().SaveProfile();
    AnnounceMerge<Card>();
    ReturnToCollection();
}

template <class Card>
void MergeTabManager<Card>::OnBackClicked() {
    PlaySfx(EClipType::BackBtn);
    ReturnToCollection();
}

template <class Card>
void MergeTabManager<Card>::ReturnToCollection() {
    NavigationManager::Instance()->ShowMenu(UIScreenName::MainMenu);
    TabManager::Instance()->CreateScreen(TabNames::kCollection);
    BottomMenuUI::MoveToCollectionTab();
}

template <class Card>
void MergeTabManager<Card>::SetTutorialCardGate(bool active, Ref<Button> allowedButton) {
    _tutorialCardGateActive = active;
    tutorialAllowedButton = allowedButton;
}

template <class Card>
Ref<ScrollView> MergeTabManager<Card>::MergeScrollRect() const {
    return view->mergeScrollRect;
}

template <class Card>
Ref<Button> MergeTabManager<Card>::ConfirmMergeButton() const {
    return view->mergeButton;
}

template <class Card>
std::vector<Ref<OwnedCardView<Card>>> MergeTabManager<Card>::ShownCardViews() const {
    std::vector<Ref<OwnedCardView<Card>>> views = slotCardPool;
    std::ranges::copy(view->grid->template ActiveViews<OwnedCardView<Card>>(), std::back_inserter(views));
    std::erase_if(views, [](const Ref<OwnedCardView<Card>>& shown) { return !shown->IsActive(); });
    return views;
}

template class MergeTabManager<TurretItem>;
template class MergeTabManager<AbilityItem>;

} // namespace menu
