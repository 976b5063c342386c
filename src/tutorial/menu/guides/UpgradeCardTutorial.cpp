#include "tutorial/menu/guides/UpgradeCardTutorial.h"

#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/save/PlayerData.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/cardinfo/TurretInfoPopUp.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/lists/CollectionManager.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"
#include "tutorial/menu/HeldList.h"
#include "tutorial/menu/MenuTutorialManager.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using app::UIScreenName;
using menu::CollectionTabUI;

constexpr const char* AnalyticsCollectionTabClicked = "UpgradeTutorial_CollectionTabClicked";
constexpr const char* AnalyticsCardClicked = "UpgradeTutorial_CardClicked";
constexpr const char* AnalyticsLevelUpClicked = "UpgradeTutorial_LevelUpClicked";
constexpr const char* AnalyticsCardEquipped = "UpgradeTutorial_CardEquipped";

bool HasLevelledACard() {
    const auto cards = CurrentInventory().GetAllPlayerTurrets();
    return std::ranges::any_of(cards, [](const TurretItemPtr& card) { return card->level > 0; });
}

bool FitsInDeck(const TurretItemPtr& card) {
    return !CurrentPlayerData().HasEnoughCards() && !CurrentPlayerData().GetTurretItemByType(card->turretType);
}

bool CanFillDeck() {
    return std::ranges::any_of(CurrentPlayerData().AllPlayerTurrets(), FitsInDeck);
}

/// The list's first card that the deck has room for, or else its first.
Ref<Button> FirstCard() {
    Ref<Button> first;
    const auto lists = CollectionTabUI::Instance()->CollectionManager();
    for (const auto& view : lists->GetComponentsInChildren<menu::UnlockedTowerView>()) {
        if (FitsInDeck(view->ShownCard())) return view->Button();
        if (!first) first = view->Button();
    }
    return first;
}

Ref<menu::TurretInfoPopUp> CardInfo() {
    return app::NavigationManager::Instance()->GetScreen<menu::TurretInfoPopUp>(UIScreenName::TurretInfoPopUp);
}

Ref<Button> LevelUpButton() {
    return CardInfo()->LevelUpButton();
}

Ref<Button> EquipButton() {
    return CardInfo()->EquipButton();
}

Task<> OpenFirstCard(TutorialContext ctx) {
    const HeldList list(CollectionTabUI::Instance()->ScrollRect());
    const auto locate = [&list] {
        const Ref<Button> card = FirstCard();
        // Rows out of sight have no views.
        if (!card) list.StepDown();
        return list.Reveal(card);
    };
    co_await ctx.FocusUntilClick(locate, StepContext::Page(menu::kCollectionPage),
                                 {.hand = HandPosition::Right, .message = "_GUIDE_CARD"});
}

Task<bool> FocusInCard(TutorialContext& ctx, TutorialContext::Locator locator, std::string_view message) {
    return ctx.FocusInPopup(std::move(locator), UIScreenName::TurretInfoPopUp,
                            {.hand = HandPosition::Right, .message = message});
}

} // namespace

REGISTER_COMPONENT(UpgradeCardTutorial)

bool UpgradeCardTutorial::CanExecute() const {
    if (!MenuTutorialManager::Instance()->IsTutorialPassed(ETutorialType::Chest)) return false;
    // Whoever left between the level-up and the equip still cannot battle. With only the deck there is nothing to
    // equip.
    return CanFillDeck() || (!HasLevelledACard() && !CurrentPlayerData().AllPlayerTurrets().empty());
}

Task<> UpgradeCardTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    if (co_await ctx.FocusTab(CollectionTab, menu::kCollectionPage, {.message = "_GUIDE_CARDS"}))
        LogTutorialAction(AnalyticsCollectionTabClicked);
    bool teachesLevelUp = !HasLevelledACard();
    do {
        co_await OpenFirstCard(ctx);
        LogTutorialAction(AnalyticsCardClicked);
        // Once: a player who is short of coins is offered gems instead, and that closes the card.
        if (std::exchange(teachesLevelUp, false) && co_await FocusInCard(ctx, LevelUpButton, "_GUIDE_LEVEL_UP"))
            LogTutorialAction(AnalyticsLevelUpClicked);
    } while (!co_await FocusInCard(ctx, EquipButton, "_GUIDE_EQUIP"));
    LogTutorialAction(AnalyticsCardEquipped);
    LogComplete();
}

} // namespace tutorial
