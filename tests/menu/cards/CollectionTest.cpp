/*
 * Plays the card collection page through simulated taps, then checks both what the page shows and
 * what the profile, inventory and balances hold. The fixture boots into the page as a card
 * collector, and its accessors look the state up afresh, so the same call before and after a tap
 * shows what the tap did. Tests may write to the profile to reach a starting point, then tap
 * objects by path and wait for pop-ups, card flights or the simulated store. Several checks
 * concern the moment before an animation or purchase ends, so the waits are part of the test.
 */
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/ItemDefinitions.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckEditing.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/lists/CardOrder.h"
#include "menu/cards/collection/lists/CollectionManager.h"
#include "menu/cards/collection/lists/TowersCollection.h"
#include "menu/cards/collection/popups/DisassembleTurretPopUp.h"
#include "menu/cards/collection/popups/Disassembly.h"
#include "menu/cards/collection/views/JokerItemView.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "sandbox/store/Till.h"
#include "support/CardCollector.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using support::Finger;

class CollectionTest : public support::GameTest {
protected:
    CollectionTest() { support::BootAsCardCollector(*this, kCollectionPage); }

    static CollectionTabUI& Page() { return *CollectionTabUI::Instance(); }
    static Cards<TurretItem>& Deck() { return CurrentDeckList<TurretItem>().Items(); }
    static Cards<TurretItem>& Collection() { return CurrentInventory().GetCollectionTurrets(); }
    // Searches the collection and not the deck, so the result turns empty once the Laser has been
    // swapped into the deck.
    static TurretItemPtr Laser() { return FindCardOfType(Collection(), TurretType::Laser); }
    static int64_t Balance(CurrencyType currency) { return Hub().GetCurrencyBalance(currency); }

    static bool OffersUpgradeOf(AbilityType type) {
        return std::ranges::any_of(AppData::Instance()->upgradeCard,
                                   [&](const auto& card) { return card->abilityType == type; });
    }

    // The menu pages must not scroll while the deck is being edited, and must scroll again right
    // after the action, with no wait in between.
    void Edit(std::string_view action) {
        finger.Tap("EditDeck");
        Wait(0.4);
        EXPECT_FALSE(MainMenuUIMenu::Instance()->CanScroll());
        finger.Tap(action);
        EXPECT_TRUE(MainMenuUIMenu::Instance()->CanScroll());
    }

    // Buys the next locked slot, whichever that is: with one slot unlocked, a tap on Deck4 still
    // leads to the second deck, index 1.
    void BuySlot(std::string_view button) {
        finger.TapWhenReady("Deck4");
        finger.TapWhenReady(button);
        Wait(1);
    }
};

TEST_F(CollectionTest, CardsThatBeatTheDeckComeLastInEveryOrder) {
    using enum TurretType;
    const auto card = [](TurretType type, int rank, int level) {
        return CopyCard(TurretItem{type, static_cast<RarityType>(rank), {}, level});
    };
    const Cards<TurretItem> cards{card(Cannon, 4, 0), card(Laser, 1, 5), card(Mines, 10, 4),
                                  card(Cannon, 3, 0), card(Laser, 2, 0), card(Cannon, 3, 0)};
    // Each list holds indices into cards. The three Cannons end every list, rising from rank 3 to
    // rank 4, while the others follow the mode: by rarity their ranks run 10, 2, 1, and by level
    // their levels run 5, 4, 0.
    const std::pair<CollectionTabType, std::vector<int>> orders[] = {{CollectionTabType::Rarity, {2, 4, 1, 5, 3, 0}},
                                                                     {CollectionTabType::Type, {4, 1, 2, 5, 3, 0}},
                                                                     {CollectionTabType::Level, {1, 2, 4, 5, 3, 0}}};
    for (const auto& [mode, order] : orders) {
        const auto sorted = SortCollection(cards, mode);
        for (size_t i = 0; i < order.size(); ++i) {
            EXPECT_EQ(sorted.at(i).TurretItem, cards[order[i]]) << EnumName(mode) << i;
            // The best card of each type sits at an even index. Laser 4 is one of them, as its
            // rank 2 beats the rank 1 of Laser 1 in spite of that card's level 5.
            EXPECT_EQ(sorted[i].IsBest, order[i] % 2 == 0);
        }
    }
}

TEST_F(CollectionTest, SectionsShowTheirOwnListsAndButtons) {
    // The flag has to be on, or the missing merge button in the items section below would prove
    // nothing.
    EXPECT_TRUE(CurrentProfile().isMergeButtonActive);
    EXPECT_TRUE(Finger::CanPress("Lists/Unlocked-Tower-Laser"));
    finger.Tap("SkillsSection");
    EXPECT_FALSE(Finger::Find("Lists/Unlocked-Tower-Laser"));
    EXPECT_TRUE(Finger::CanPress("Unlocked-Ability-Shield"));
    finger.Tap("ItemsSection");
    Page().UpdateData();
    EXPECT_TRUE(Finger::CanPress("ItemCounter"));
    EXPECT_FALSE(Page().MergeButton()->IsActive());
    EXPECT_FALSE(Finger::Find("Sort"));
}

TEST_F(CollectionTest, TheSortButtonCyclesThroughItsModes) {
    // Of these two types, the one with the lower enum value is expected to lead the order by type.
    const std::pair<const char*, TurretType> modes[] = {{"By type", std::min(TurretType::Laser, TurretType::Bowling)},
                                                        {"By level", TurretType::Laser},
                                                        {"By rank", TurretType::Laser}};
    for (const auto& [label, first] : modes) {
        finger.Tap("Sort");
        EXPECT_EQ(Finger::Find("Sort/label")->GetComponent<Text>()->GetText(), label);
        EXPECT_EQ(Page().CollectionManager()->TowersCollection()->SortedTowers().front().TurretItem->turretType, first);
    }
}

TEST_F(CollectionTest, ACardWearsItsMostUrgentBadgeAndOpeningItEndsItsNovelty) {
    const auto badgeOf = [](std::string_view type) {
        const auto badge =
            Finger::Find(fmt::format("Lists/Unlocked-Tower-{}", type))->GetComponentInChildren<BadgeView>(true);
        if (const auto word = badge->GetComponentInChildren<Text>()) return word->GetText();
        const auto icon = badge->GetComponentInChildren<Image>();
        return icon ? std::string(icon->GetSprite().Name()) : std::string();
    };
    // Both cards are new, yet only the Laser says so, because a better card outranks novelty. Once
    // the Laser has been opened, the upgrade badge that novelty had covered appears. The order is
    // thus better card, new, upgrade.
    for (const TurretType type : {TurretType::Laser, TurretType::Cannon})
        CurrentProfile().newClaims.push_back({.turretType = type, .isNew = true});
    Page().UpdateData();
    EXPECT_EQ(badgeOf("Cannon"), "badges/better_card");
    EXPECT_EQ(badgeOf("Laser"), "New");
    EXPECT_EQ(badgeOf("Bowling"), "") << "merges are marked on the merge screen alone";
    finger.Tap("Lists/Unlocked-Tower-Laser");
    EXPECT_EQ(badgeOf("Laser"), "badges/upgrade");
}

TEST_F(CollectionTest, GridsShareTheirParentBetweenTheirCells) {
    const Ref<RectTransform> area = RectTransform::Of(Finger::Find("deckArea"));
    // Six cards in three columns and two rows fit these numbers with gaps of 24: 3 * 200 + 2 * 24
    // = 648 across and 2 * 200 + 24 = 424 down.
    area->SetSize(Vec2(648, 424));
    Wait(0.1);
    EXPECT_EQ(RectTransform::Of(Finger::Find("Deck/Unlocked-Tower-Tesla"))->Size(), Vec2(200, 200));
}

TEST_F(CollectionTest, APlainJokerTileShowsWhatItIsGiven) {
    JokerItemViewData joker;
    joker.number = "x4";
    const auto tile = Prefab("cards/JokerItem").Instantiate<JokerItemView>(Page().Owner());
    tile->Show(joker);
    EXPECT_EQ(tile->GetComponentInChildren<Text>()->GetText(), "x4");
}

TEST_F(CollectionTest, AFullDeckAsksWhichCardMakesWay) {
    Page().DeckManager()->SelectTurretToPlace(Laser());
    Wait(0.3);
    // A tap away from the deck's cards calls the swap off.
    finger.Tap(engine::Vec2(10, 10));
    EXPECT_TRUE(Laser());
    EXPECT_TRUE(Page().ScrollRect()->IsEnabled());

    Page().DeckManager()->SelectTurretToPlace(Laser());
    Wait(0.3);
    finger.Tap("Deck/Unlocked-Tower-Tesla");
    EXPECT_FALSE(Finger::CanPress("Deck/Unlocked-Tower-Tesla")) << "its card has left the deck";
    Wait(0.6);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
    EXPECT_EQ(Deck().at(2)->turretType, TurretType::Laser);
    EXPECT_FALSE(Laser());
    EXPECT_TRUE(FindCardOfType(Collection(), TurretType::Tesla));
    EXPECT_TRUE(Finger::CanPress("Deck/Unlocked-Tower-Laser"));
}

TEST_F(CollectionTest, AnAbilitySwapChangesTheUpgradesOnOffer) {
    // With a single ability allowed, the RainBomb already fills the deck, so the new ability has
    // to replace it.
    CurrentInventory().maxAbilitySelectAllowed = 1;
    Page().DeckManager()->SelectAbilityToPlace(CurrentInventory().GetCollectionAbilities().front());
    Wait(0.3);
    EXPECT_FALSE(Finger::CanPress("Skill-Slot-Empty"));
    finger.Tap("Unlocked-Skill-RainBomb");
    EXPECT_TRUE(OffersUpgradeOf(AbilityType::Shield));
    EXPECT_EQ(OwnedCards<AbilityItem>().size(), 2u);
}

TEST_F(CollectionTest, DecksAreBoughtCopiedAndSwitchedWithoutGainingOrLosingACard) {
    const size_t owned = OwnedCards<TurretItem>().size();
    Edit("CopyDeck");
    BuySlot("DeckSlotUnlockPopUp/gems");
    EXPECT_EQ(Balance(CurrencyType::Gem), 50);
    EXPECT_EQ(CurrentProfile().selectedDeckIndex, 1);
    EXPECT_FALSE(CurrentProfile().hasUsedGemPurchase);
    EXPECT_TRUE(Deck().empty());

    Edit("PasteDeck");
    EXPECT_EQ(Deck().size(), 6u);
    Edit("DeleteDeck");
    finger.TapWhenReady("question/confirm");
    // With the deck deleted, every owned card lies in the collection, which shows that pasting
    // made no duplicates.
    EXPECT_EQ(Collection().size(), owned);
    EXPECT_FALSE(OffersUpgradeOf(AbilityType::RainBomb));

    // The first deck was left with six cards, but one of them is now gone from the collection.
    // Switching back goes on without it: 6 - 1 = 5.
    std::erase(Collection(), FindCardOfType(Collection(), TurretType::Spike));
    finger.Tap("Deck1");
    EXPECT_EQ(Deck().size(), 5u);
    EXPECT_EQ(OwnedCards<TurretItem>().size(), owned - 1);
    EXPECT_TRUE(OffersUpgradeOf(AbilityType::RainBomb));
}

TEST_F(CollectionTest, LaterSlotsCostMoreGemsOnceOrAStorePurchase) {
    // With two slots unlocked the next is the third. It takes all 200 gems and sets
    // hasUsedGemPurchase, which buying the second slot leaves false.
    CurrentProfile().unlockedDeckSlotCount = 2;
    Hub().OverrideCurrency(200, CurrencyType::Gem);
    BuySlot("DeckSlotUnlockPopUp/gems");
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
    EXPECT_TRUE(CurrentProfile().hasUsedGemPurchase);

    BuySlot("DeckSlotUnlockPopUp/store");
    // Choosing the store unlocks nothing yet; the slot is added and selected after the store's own
    // confirmation.
    EXPECT_EQ(CurrentProfile().unlockedDeckSlotCount, 3);
    finger.TapWhenReady("confirm");
    Wait(2);
    EXPECT_EQ(CurrentProfile().unlockedDeckSlotCount, 4);
    EXPECT_EQ(CurrentProfile().selectedDeckIndex, 3);
}

TEST_F(CollectionTest, ASlotThatArrivesLateClosesAnOpenCardBeforeTheDeckChanges) {
    CurrentProfile().unlockedDeckSlotCount = 3;
    Page().UpdateData();
    auto& till = sandbox::Find<sandbox::Till>(Device());
    BuySlot("DeckSlotUnlockPopUp/store");
    // The till must stall before the confirmation, so that the purchase hangs while the player
    // opens a card.
    till.stalled = true;
    finger.TapWhenReady("confirm");
    finger.TapWhenReady("Deck/Unlocked-Tower-Cannon");
    Wait(1);
    // Without an open pop-up here, the later check that none is open would pass for no reason.
    ASSERT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::TurretInfoPopUp));
    till.stalled = false;
    Wait(2);
    EXPECT_EQ(CurrentProfile().selectedDeckIndex, 3);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(CollectionTest, TooFewGemsBuyNoSlot) {
    Hub().OverrideCurrency(99, CurrencyType::Gem);
    BuySlot("DeckSlotUnlockPopUp/gems");
    EXPECT_EQ(Balance(CurrencyType::Gem), 99);
    EXPECT_EQ(CurrentProfile().unlockedDeckSlotCount, 1);
}

TEST_F(CollectionTest, DisassemblingRefundsHalfOnce) {
    // Adds up the costs of levels 1 to 3. Half of the sum is the refund expected below, with the
    // prints coming on top of the 1500 in stock.
    LevelResources spent;
    for (int level = 1; level <= 3; ++level)
        spent += LevelResources::Of(FindLevelupCost(level));
    const int64_t coins = Balance(CurrencyType::Coin);
    // A copy with the same values is not the player's own card, so nothing is paid for it.
    EXPECT_FALSE(Disassembly<TurretItem>::Confirm(CopyCard(*Laser()), 0.5f));

    Navigation().ShowPopup<DisassembleTurretPopUp>(app::UIScreenName::DisassembleTurretPopUp)->Initialize(Laser());
    finger.TapWhenReady("DisassembleTurretPopUp/confirm");
    EXPECT_FALSE(Disassembly<TurretItem>::Confirm(Laser(), 0.5f));
    EXPECT_EQ(Laser()->level, 0);
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + spent.coins / 2);
    EXPECT_EQ(CurrentInventory().playerTurretBlueprints->CountOf(TurretType::Laser), 1500 + spent.prints / 2);
}

TEST_F(CollectionTest, ADisassembledAbilityReturnsGreenprints) {
    const AbilityItemPtr card = CurrentDeckList<AbilityItem>().Items().front();
    const int prints = Disassembly<AbilityItem>::Refund(*card, 0.5f).prints;
    // With a refund of zero, the final count of 90 + prints would hold even if nothing had been
    // paid.
    ASSERT_GT(prints, 0);
    for (const char* control : {"Unlocked-Skill-RainBomb", "disassemble", "DisassembleAbilityPopUp/confirm"})
        finger.TapWhenReady(control);
    EXPECT_EQ(card->level, 0);
    EXPECT_EQ(CardFamily<AbilityItem>::CountPrints(CurrentInventory(), card->abilityType), 90 + prints);
}

TEST_F(CollectionTest, ACancelledPurchaseLeavesTheSlotLocked) {
    CurrentProfile().unlockedDeckSlotCount = 2;
    BuySlot("DeckSlotUnlockPopUp/store");
    finger.TapWhenReady("cancel");
    Wait(2);
    EXPECT_EQ(CurrentProfile().unlockedDeckSlotCount, 2);
    EXPECT_TRUE(Navigation().IsOpenAnyPopup()) << "the player is told";
}

TEST_F(CollectionTest, TheClassPanelClosesWhenThePageScrolls) {
    finger.Tap("ClassInfo");
    Wait(1);
    EXPECT_TRUE(Finger::Find("classPanel"));
    Page().ScrollRect()->SetVerticalNormalizedPosition(0.9f);
    Wait(0.5);
    EXPECT_FALSE(Finger::Find("classPanel"));
}

TEST_F(CollectionTest, APageThatSleepsWhileACardFliesTakesTapsAgain) {
    Page().DeckManager()->SelectTurretToPlace(Laser());
    finger.TapWhenReady("Deck/Unlocked-Tower-Tesla");
    // Puts the page to sleep in mid-flight, while the swapped place refuses taps. It must not stay
    // blocked once the page wakes.
    Page().SetActive(false);
    Wait(1);
    Page().SetActive(true);
    Wait(0.1);
    EXPECT_TRUE(Finger::CanPress("Deck/Unlocked-Tower-Laser"));
}

TEST_F(CollectionTest, TheMenuCanBeLeftDuringASwap) {
    Page().DeckManager()->SelectTurretToPlace(Laser());
    // No deck card has been chosen to make way yet, so the Laser still belongs to the collection
    // after the restart.
    Relaunch();
    EXPECT_TRUE(Laser());
}

} // namespace
} // namespace menu
