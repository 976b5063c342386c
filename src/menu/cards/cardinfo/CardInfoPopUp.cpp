/*
 * Runs the info popup of one card, for turrets and abilities alike, with CardInfoFamily supplying
 * what differs. UpdateView must come first, as it stores the card that the button handlers act on
 * and fills the view. An upgrade is judged by NextLevel, carried out by Upgrade and announced by
 * AnnounceUpgrade, which leads back to UpdateData for the redraw and the save. While isRisingToMax
 * is set, the announcement skips the display, so that a climb of several levels is shown once at
 * its end.
 */
#include "menu/cards/cardinfo/CardInfoPopUp.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardQueries.h"
#include "data/save/ProgressionData.h"
#include "engine/animation/TemplateStage.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/NextLevel.h"
#include "menu/cards/cardinfo/AbilityInfoPopUp.h"
#include "menu/cards/cardinfo/CardInfoBreadcrumbs.h"
#include "menu/cards/cardinfo/CardInfoFamily.h"
#include "menu/cards/cardinfo/CardInfoView.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/cards/cardinfo/JokerUpgradePopUp.h"
#include "menu/cards/cardinfo/MultiStateButton.h"
#include "menu/cards/cardinfo/PageScroller.h"
#include "menu/cards/cardinfo/TurretInfoPopUp.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/frame/LockedFeature.h"

namespace menu {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;
using app::NavigationManager;
using app::PlaySfx;
using app::ShowToast;
using app::UIScreenName;
using data::EClipType;
using InfoTexts::kEnoughColor;
using InfoTexts::kShortColor;

template <class Card>
using Family = CardInfoFamily<Card>;

constexpr ButtonState kEquip = ButtonState::State1;
constexpr ButtonState kUnequip = ButtonState::State2;
// Used while the unequip feature is locked; a tap then tells why.
constexpr ButtonState kUnequipLocked = ButtonState::State3;

// Pass false when the caller plays a sound of its own.
void ShowUpgradedToast(bool playSfx) {
    ShowToast(Localize("_MSG_UPGRADED"), kEnoughColor, playSfx);
}

/// What the next level lacks, and where to get it.
template <class Card>
std::string DescribeShortage(const NextLevel& next) {
    // Names one shortage only, in the order prints, tokens, coins. Call it when something is
    // missing, as the last case is not checked. The jokers that would have to be spent stand for
    // the missing prints.
    const JokerUpgradeQuote& quote = next.quote;
    if (!next.EnoughPrints()) return InfoTexts::Shortage(Family<Card>::kNoPrintsMessage, quote.JokerPrintsToSpend);
    // With a cost of 5 tokens and 3 owned, the toast asks for 2.
    if (!next.EnoughTokens())
        return InfoTexts::Shortage("_MSG_NOT_ENOUGH_LEGENDARY_TOKEN",
                                   quote.LegendaryTokenCost - quote.LegendaryTokensOwned);
    // A cost of 500 against a balance of 420 gives 80.
    return InfoTexts::Shortage("_MSG_COINS_MISSING", quote.CoinCost - Hub().GetCurrencyBalance(CurrencyType::Coin));
}

/// Levels given to a card that the deck has better are lost in the next merge.
template <class Card>
std::optional<int> LevelOfBetterDeckCard(const CardPtr<Card>& card) {
    const CardPtr<Card> inDeck = CardQueries<Card>::BestInDeck(card->CardType());
    // There is no note for a type that the deck lacks, for the deck's own card, or for a
    // replaceable one. The level returned is the stored one, which the popup's level text would
    // show one higher.
    if (!inDeck || inDeck == card || CardQueries<Card>::IsReplaceable(*card)) return std::nullopt;
    return inDeck->level;
}

void ShowLockToast() {
    ShowToast(WhyLocked(FeatureType::UnequipButton));
}

} // namespace

// The equip button is not wired here, as its handler depends on the deck and is set by
// RefreshEquipButton.
template <class Card>
void CardInfoPopUp<Card>::OnCreated() {
    const Ref<CardInfoView> view = View();
    view->exitButton->onClick.Subscribe(this, app::CloseTopPopup);
    view->upgradeButton->onClick.Subscribe(this, &CardInfoPopUp::OnUpgradeButtonClicked);
    view->maxUpgradeButton->onClick.Subscribe(this, &CardInfoPopUp::OnMaxUpgradeButtonClicked);
    view->jokerPlusButton->onClick.Subscribe(this, &CardInfoPopUp::OpenJokerUpgradePopup);
    view->disassembleButton->onClick.Subscribe(this, &CardInfoPopUp::OpenDisassemblePopup);
}

template <class Card>
Ref<CardInfoView> CardInfoPopUp<Card>::View() const {
    return GetComponent<CardInfoView>();
}

template <class Card>
Ref<Button> CardInfoPopUp<Card>::LevelUpButton() const {
    return View()->upgradeButton;
}

template <class Card>
Ref<Button> CardInfoPopUp<Card>::EquipButton() const {
    return View()->equipButton->GetButton();
}

template <class Card>
void CardInfoPopUp<Card>::UpdateView(CardPtr<Card> item, bool isLocked) {
    // A null card leaves the stored card and the display as they were.
    if (!item) return BetterDebug::LogError("invalid data");
    card = std::move(item);
    locked = isLocked;
    const CardInfoBreadcrumbs breadcrumbs(*card);
    breadcrumbs.BeginOpening(locked);

    const Ref<CardInfoView> view = View();
    view->disassembleButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::DisassembleButton));
    view->replaceableSceneObject->SetActive(CardQueries<Card>::IsReplaceable(*card));
    // Levels are stored from 0 and shown from 1, so a stored 4 reads as 5.
    view->levelText->SetText(
        InfoTexts::LevelOutOf(card->level + 1, AppData::GetMaxLevelCardByRarityType(card->rarityType)));
    RefreshEquipButton();
    DisplayCard(breadcrumbs);
    UpdateVideo(breadcrumbs);
    // Without this, a second call would keep the page that the player had scrolled to.
    view->pages->ResetScrollToInitialPage();

    breadcrumbs.EndOpening();
    AnalyticManager::LogEvent(EventTypes::PopupShown, {{"PopupName", Family<Card>::kAnalyticsName}});
}

// Redraws the card after its level has changed, then saves. The equip button and the video are
// left alone, as neither is chosen by level.
template <class Card>
void CardInfoPopUp<Card>::UpdateData() {
    const CardInfoBreadcrumbs breadcrumbs(*card);
    breadcrumbs.BeginRefresh();
    const int maxLevel = AppData::GetMaxLevelCardByRarityType(card->rarityType);
    View()->levelText->SetText(fmt::format("{} {}/{}", Localize("TowerLevel"),
                                           NumberUtils::FormatAmount(card->level + 1),
                                           NumberUtils::FormatAmount(maxLevel)));
    DisplayCard(breadcrumbs);
    MainSceneHandler::UpdateDetails();
    Hub().SaveProfile();
    breadcrumbs.EndRefresh();
}

template <class Card>
void CardInfoPopUp<Card>::DisplayCard(const CardInfoBreadcrumbs& breadcrumbs) {
    const std::optional<CardFacts> facts = FindCardFacts(*card);
    // Without a definition nothing is redrawn, and the log has no display lines for this card.
    if (!facts) return BetterDebug::LogError("invalid data");
    breadcrumbs.BeginDisplay(facts->nameKey);

    const NextLevel next = NextLevel::Of(*card);
    // A copy is raised to list the next level's stats beside the current ones; the player's card
    // keeps its level.
    Card raised = *card;
    ++raised.level;

    const Ref<CardInfoView> view = View();
    view->ShowRank(card->rarityType, facts->classType);
    view->ShowFacts(*facts, breadcrumbs);
    view->ShowStats(ListedStats(*card), ListedStats(raised), breadcrumbs);
    view->ShowNextLevel(next, Family<Card>::FormatCoins(next.quote.CoinCost), locked);
    view->ShowPlan(card->level, UpgradePlan::Of(*card));
    view->ShowSpareNote(LevelOfBetterDeckCard(card), Family<Card>::kSharedPrintsNote);
    breadcrumbs.EndDisplay(next);
}

template <class Card>
void CardInfoPopUp<Card>::UpdateVideo(const CardInfoBreadcrumbs& breadcrumbs) {
    const VideoType video = Family<Card>::kVideo(card->CardType());
    breadcrumbs.BeginVideo(video);
    const Ref<app::VideoManager> player = View()->videoManager;
    // Switched on first, since an earlier card without a clip may have left it off.
    player->SetActive(true);
    const Prefab clip = player->PlayVideo(video);
    if (!clip) player->SetActive(false);
    breadcrumbs.EndVideo(OrvCrashDebug::DescribeVideoClip(clip, player->GetComponent<TemplateStage>()->resolution));
}

template <class Card>
void CardInfoPopUp<Card>::OnUpgradeButtonClicked() {
    if (TryUpgradeOnce(true)) ShowUpgradedToast(true);
}

template <class Card>
void CardInfoPopUp<Card>::OnMaxUpgradeButtonClicked() {
    const NextLevel next = NextLevel::Of(*card);
    if (!next.exists) return ShowToast(Localize(Family<Card>::kMaxLevelMessage));
    // Missing coins end in a toast here, while the single upgrade hands them to
    // SpendCoinAfterCommit.
    if (!next.CanUpgrade()) return ShowToast(DescribeShortage<Card>(next), kShortColor);

    Hub().SaveOnce([this] {
        const int startLevel = card->level;
        RiseToMax();
        // If no level was gained there is nothing to celebrate.
        if (card->level == startLevel) return;
        // Stands in for the displays that AnnounceUpgrade skipped during the climb.
        ShowUpgrade();
        ShowUpgradedToast(true);
    });
}

// Buys one level after another until an attempt leaves the level unchanged. From level 2 with
// means for two levels, the rounds reach 3 and 4, and the third fails and ends the loop.
template <class Card>
void CardInfoPopUp<Card>::RiseToMax() {
    isRisingToMax = true;
    // Resets the flag however the loop is left; if it stayed set, later single upgrades would not
    // be displayed.
    const Finally arrive([this] { isRisingToMax = false; });
    bool rising = true;
    while (rising)
        rising = TryUpgradeOnce(false);
}

// Tries to buy one level and tells whether the card has risen by the time it returns. Without
// materials it only shows a toast; with them, the coin balance decides between upgrading at once
// and going through SpendCoinAfterCommit.
template <class Card>
bool CardInfoPopUp<Card>::TryUpgradeOnce(bool showShopRedirector) {
    const NextLevel next = NextLevel::Of(*card);
    const int level = card->level;
    if (!next.exists) {
        ShowToast(Localize(Family<Card>::kMaxLevelMessage));
    } else if (!next.HasMaterials()) {
        ShowToast(DescribeShortage<Card>(next), kShortColor, false);
    } else if (next.enoughCoins) {
        Upgrade(false);
    } else {
        // The popup is checked before use, so the callback reports failure if the popup is gone.
        const auto tryUpgrade = [popup = Ref<CardInfoPopUp>(this)] { return popup && popup->Upgrade(true); };
        Hub().SpendCoinAfterCommit(next.quote.CoinCost, tryUpgrade, {}, app::CloseTopPopup,
                                   Family<Card>::kUpgradeReason, showShopRedirector);
    }
    // The level itself is compared, so an upgrade that was refused, or has not happened yet,
    // counts as a failure and stops RiseToMax.
    return card->level > level;
}

template <class Card>
bool CardInfoPopUp<Card>::Upgrade(bool withGems) {
    // Quoted anew and before the level rises: afterwards the quote would be for the level after
    // the one being bought.
    const NextLevel next = NextLevel::Of(*card);
    if (!next.exists) return false;
    const int level = card->level;
    Family<Card>::kUpgrade(card, withGems);
    // Success is read from the level, and tokens are spent only once it has risen.
    if (card->level == level) return false;
    next.SpendLegendaryTokenCost(Family<Card>::kUpgradeReason);
    AnnounceUpgrade();
    return true;
}

template <class Card>
void CardInfoPopUp<Card>::AnnounceUpgrade() {
    // A climb logs each level below but leaves the display to OnMaxUpgradeButtonClicked.
    if (!isRisingToMax) ShowUpgrade();
    AppData::LogLevelUp(*card);
}

template <class Card>
void CardInfoPopUp<Card>::ShowUpgrade() {
    PlaySfx(EClipType::UpgradeCardUI);
    // Silent, as the upgrade sound is already playing.
    ShowUpgradedToast(false);
    View()->CelebrateUpgrade();
    CollectionTabUI::RefreshIfPresent();
    // Needed after every displayed upgrade, as it redraws the stats and price and saves the
    // profile.
    UpdateData();
}

template <class Card>
void CardInfoPopUp<Card>::OpenJokerUpgradePopup() {
    const auto data = std::make_shared<JokerUpgradePopupData>();
    data->card = card;
    // Only announces: calling Upgrade here would raise the card once more. WhileAlive ties the
    // callback to this popup's lifetime.
    data->OnCommitted = WhileAlive(this, [this] { AnnounceUpgrade(); });
    data->OnGoToShop = app::CloseTopPopup;
    NavigationManager::Instance()->ShowPopup(UIScreenName::JokerUpgradePopUp, data);
    PlaySfx(EClipType::PopupShow);
}

template <class Card>
void CardInfoPopUp<Card>::OpenDisassemblePopup() {
    // Level 0 is the lowest, so such a card has no levels to give back.
    if (card->level <= 0) return ShowToast(Localize(Family<Card>::kMinLevelMessage), kShortColor);
    using PopUp = typename Family<Card>::DisassemblePopUp;
    // Shown before it is filled, as Initialize runs on the instance returned.
    NavigationManager::Instance()->ShowPopup<PopUp>(Family<Card>::kDisassemblePopUp)->Initialize(card);
    PlaySfx(EClipType::MergeFinished);
}

template <class Card>
void CardInfoPopUp<Card>::RefreshEquipButton() {
    const Ref<MultiStateButton> button = View()->equipButton;
    const CardList<Card>& deck = CurrentDeckList<Card>();
    // A card that the player does not own still gets a face for the button, but cannot be tapped.
    EquipButton()->SetInteractable(!locked);
    // The tests go from type to card: a type absent from the deck is equipped directly, another
    // card of a type in the deck goes through the transfer check, and only the deck's own card can
    // be unequipped.
    if (!deck.HasEqual(card->CardType())) {
        button->UpdateView(kEquip, [this] { HandleDefaultEquip(); });
    } else if (!deck.Contains(card)) {
        button->UpdateView(kEquip, [this] { HandleSameTypeInDeck(); });
    } else if (CurrentProgression().IsFeatureLocked(FeatureType::UnequipButton)) {
        button->UpdateView(kUnequipLocked, ShowLockToast);
    } else {
        button->UpdateView(kUnequip, [this] { HandleUnequipFromDeck(); });
    }
}

template <class Card>
void CardInfoPopUp<Card>::HandleUnequipFromDeck() {
    Family<Card>::kUnEquip(card);
    // Runs after the deck has changed, so that it works from the new deck.
    AppData::Instance()->UpdatePlayerUpgradeData();
    AppData::LogUnequip(*card);
    CollectionTabUI::RefreshIfPresent();
    app::CloseTopPopup();
    PlaySfx(EClipType::BackBtn);
}

template <class Card>
void CardInfoPopUp<Card>::HandleSameTypeInDeck() {
    // On true this handler neither places the card nor closes the popup.
    if (Family<Card>::kCheckTransferPopUp(card)) return;
    PlaceInDeck();
    app::CloseTopPopup();
}

template <class Card>
void CardInfoPopUp<Card>::HandleDefaultEquip() {
    PlaceInDeck();
    // Comes after PlaceInDeck for the same reason as in HandleUnequipFromDeck.
    AppData::Instance()->UpdatePlayerUpgradeData();
    app::CloseTopPopup();
}

template <class Card>
void CardInfoPopUp<Card>::PlaceInDeck() {
    AppData::LogEquip(*card);
    // Placing needs the deck manager of the collection page, so nothing is placed when that page
    // does not exist.
    if (const auto page = CollectionTabUI::Instance())
        std::invoke(Family<Card>::kSelectToPlace, *page->DeckManager(), card);
    PlaySfx(EClipType::BottonPositive);
}

// The member templates are defined in this source file, so each kind of card must be instantiated
// here for other files to link against it.
template class CardInfoPopUp<TurretItem>;
template class CardInfoPopUp<AbilityItem>;

REGISTER_COMPONENT(TurretInfoPopUp)
REGISTER_COMPONENT(AbilityInfoPopUp)

} // namespace menu
