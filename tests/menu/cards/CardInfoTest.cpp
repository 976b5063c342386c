/*
 * Tests the popups that show a card, an enemy or a boss, above all the ways to raise a card's
 * level: with its own resources, several levels at once, with gems for missing coins and with
 * jokers for missing prints. Open prepares balances, prints and a card, and shows that card in its
 * popup; the tests then tap and compare the card's level and the holdings with the cost table. The
 * card pointer is shared with the popup and the inventory, so a purchase can be read from it
 * directly.
 */
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/TowerDataResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/cardinfo/AbilityInfoPopUp.h"
#include "menu/cards/cardinfo/TurretInfoPopUp.h"
#include "menu/guide/BossInfoPopup.h"
#include "menu/guide/EnemyInfoPopup.h"
#include "platform/Platform.h"
#include "sandbox/analytics/Journal.h"
#include "support/CardStock.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using app::UIScreenName;
using support::Finger;
using support::GiveCards;
using support::SetBalance;

// Open adds prints of this type and Holdings counts them, so both must use the same one.
constexpr TurretType kType = TurretType::Laser;

// Levels count from zero and the row is that of the level to be reached: CostOf(0) reads row 1,
// the price of going from the displayed level 1 to 2.
LevelResources CostOf(int level) {
    return LevelResources::Of(FindLevelupCost(level + 1));
}

// Returns the level a card has before the purchase, not the row: if row 6 is the first with
// tokens, the result is 5. The loop relies on the table having such a row.
int FirstLevelWithTokens() {
    int level = 0;
    while (CostOf(level).legendaryTokens == 0)
        ++level;
    return level;
}

// Has the same shape as a row of costs, so the two can be compared directly. Balances are narrowed
// to int, so tests must keep them within its range.
LevelResources Holdings() {
    return {static_cast<int>(Hub().GetCurrencyBalance(CurrencyType::Coin)),
            CardFamily<TurretItem>::CountPrints(CurrentInventory(), kType),
            static_cast<int>(Hub().GetCurrencyBalance(CurrencyType::LegendaryToken))};
}

std::string TextOf(std::string_view path) {
    return Finger::Find(path)->GetComponent<Text>()->GetText();
}

class CardInfo : public support::GameTest {
protected:
    CardInfo() { support::BootToEmptyScene(*this); }

    // Coins and tokens are set, but prints are added to those already there. All of it happens
    // before the popup is shown, so that its first view has the final amounts. The high default
    // rank leaves room for levels that a Common card, which ends at 10, cannot reach.
    TurretItemPtr Open(int level, LevelResources holdings, RarityType rank = RarityType::Galactic) {
        SetBalance(CurrencyType::Coin, holdings.coins);
        SetBalance(CurrencyType::LegendaryToken, holdings.legendaryTokens);
        CardFamily<TurretItem>::AddPrints(CurrentInventory(), kType, holdings.prints);
        const TurretItemPtr card = GiveCards(TurretItem{kType, rank, ClassType::Swift, level});
        Show(card, false);
        return card;
    }

    void Show(const TurretItemPtr& card, bool locked) {
        Navigation().ShowPopup<TurretInfoPopUp>(UIScreenName::TurretInfoPopUp)->UpdateView(card, locked);
        Wait(1);
    }
};

TEST_F(CardInfo, AnUpgradeChargesItsRowOnceAndIsThenRefused) {
    const int level = FirstLevelWithTokens();
    const TurretItemPtr card = Open(level, CostOf(level));
    finger.Tap("upgrade");
    // The first tap spent exactly one row, so this one finds nothing left and must be refused.
    finger.TapWhenReady("upgrade");
    EXPECT_EQ(card->level, level + 1);
    EXPECT_EQ(Holdings(), LevelResources());
    // No prints remain, so the whole next row is missing.
    const std::string missing = std::to_string(CostOf(level + 1).prints);
    EXPECT_EQ(TextOf("toastText"), "Blueprints missing:\u00A0" + missing + "\nChests have them.");
}

TEST_F(CardInfo, MissingTokensRefuseTheUpgrade) {
    const int level = FirstLevelWithTokens();
    LevelResources holdings = CostOf(level);
    // One token too few must stop both buttons, although coins and prints suffice.
    --holdings.legendaryTokens;
    Open(level, holdings);
    finger.Tap("upgrade");
    finger.Tap("maxUpgrade");
    EXPECT_EQ(Holdings(), holdings);
}

TEST_F(CardInfo, MaxUpgradeStopsWhenCoinsRunOutAndAtTheTopOfTheRank) {
    // The coins pay for exactly three levels while prints are plentiful, so coins set the limit.
    // Level 0 rises to 3, which the popup shows as level 4.
    const TurretItemPtr card = Open(0, {CostOf(0).coins + CostOf(1).coins + CostOf(2).coins, 9000}, RarityType::Common);
    EXPECT_EQ(TextOf("level"), "Level 1 / 10");
    EXPECT_EQ(TextOf("planLevel"), "Level 4");
    EXPECT_EQ(TextOf("planCoins"), NumberUtils::FormatAmount(Hub().GetCurrencyBalance(CurrencyType::Coin)));
    std::vector<std::pair<int, int64_t>> saved;
    // Records the level and the coins at each save. The single entry (3, 0) proves that three
    // levels are saved together, with the payment already made.
    DataHub::BeforeProfileSave.Subscribe(AppData::Instance().Get(), [&] {
        saved.emplace_back(card->level, Hub().GetCurrencyBalance(CurrencyType::Coin));
    });
    finger.Tap("maxUpgrade");
    EXPECT_THAT(saved, testing::ElementsAre(testing::Pair(3, 0)));
    // The handler refers to local variables, so it must be removed before they go out of scope.
    DataHub::BeforeProfileSave.Unsubscribe(AppData::Instance().Get());
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin), 0);
    EXPECT_EQ(card->level, 3);
    EXPECT_FALSE(Navigation().IsOpenPopup(UIScreenName::ShopRedirector));

    // Coins are ample now, so the top of the rank ends the climb.
    SetBalance(CurrencyType::Coin, 900000);
    finger.Tap("maxUpgrade");
    EXPECT_EQ(TextOf("level"), "Level 10/10");
}

TEST_F(CardInfo, EachTapOfASteadyFingerIsALevelAndADoubleTapOnlyOne) {
    const TurretItemPtr card = Open(0, {900000, 9000});
    // The point is looked up once, so each tap lands there whether or not the button is ready.
    const Vec2 button = Finger::PointOn(Finger::Find("upgrade"));
    // Each pause follows its tap. The first four taps come at least 0.3 apart and give levels 1 to
    // 4; the fifth comes 0.1 after the fourth and is ignored.
    for (const double pause : {0.3, 0.3, 0.3, 0.1, 0.0}) {
        finger.Tap(button);
        Wait(pause);
    }
    EXPECT_EQ(card->level, 4);
}

TEST_F(CardInfo, CoinsThatComeDuringTheGemOfferAreNotTakenWithIt) {
    SetBalance(CurrencyType::Gem, 500);
    const TurretItemPtr card = Open(5, {1, CostOf(5).prints});
    finger.Tap("upgrade");
    // The offer was made for a shortage that no longer exists, so paying must change neither the
    // level nor a balance. A new tap then buys the level with coins.
    SetBalance(CurrencyType::Coin, 900000);
    finger.TapWhenReady("pay");
    EXPECT_EQ(card->level, 5);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin), 900000);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), 500);

    Wait(1);
    finger.Tap("upgrade");
    EXPECT_EQ(card->level, 6);
}

TEST_F(CardInfo, GemsPayForMissingCoins) {
    SetBalance(CurrencyType::Gem, 500);
    const TurretItemPtr card = Open(5, {1, CostOf(5).prints});
    finger.Tap("upgrade");
    finger.TapWhenReady("pay");
    EXPECT_EQ(card->level, 6);
    // The one coin is gone too: gems pay only for the part that is missing.
    EXPECT_EQ(Holdings(), LevelResources());
    EXPECT_LT(Hub().GetCurrencyBalance(CurrencyType::Gem), 500);
}

TEST_F(CardInfo, JokersFillTheGapAndOnlyThatLevelsTokensAreCharged) {
    const int level = FirstLevelWithTokens();
    LevelResources holdings = CostOf(level);
    // Four prints are missing and five jokers are there, so one joker remains. The 50 extra tokens
    // must survive, which shows that only the row's own price is taken.
    holdings.prints -= 4;
    holdings.legendaryTokens += 50;
    CurrentInventory().jokerInventory->Add(JokerKind::Blueprint, 5);
    const TurretItemPtr card = Open(level, holdings);
    finger.Tap("joker");
    finger.TapWhenReady("use");
    Wait(1);
    EXPECT_EQ(card->level, level + 1);
    EXPECT_EQ(Holdings(), (LevelResources{0, 0, 50}));
    EXPECT_EQ(CurrentInventory().jokerInventory->jokerBlueprints, 1);
    EXPECT_TRUE(Finger::CanPress("upgrade"));
    EXPECT_FALSE(Finger::CanPress("joker"));
}

TEST_F(CardInfo, TheBarOfPrintsIsStillFilledAfterTheJokersWindow) {
    LevelResources holdings = CostOf(4);
    // Half the prints give a bar that is partly filled, so a reset to empty or full would be
    // noticed.
    holdings.prints /= 2;
    CurrentInventory().jokerInventory->Add(JokerKind::Blueprint, 50);
    Open(4, holdings);
    const auto fill = Finger::Find("prints/fill")->GetComponent<Image>();
    const float share = fill->FillAmount();
    EXPECT_GT(share, 0);
    finger.Tap("joker");
    finger.TapWhenReady("JokerUpgradePopUp/close");
    EXPECT_TRUE(WaitUntil([] { return Finger::CanPress("joker"); }));
    // The jokers' window was closed without using any, so the fill must be exactly the same.
    EXPECT_EQ(fill->FillAmount(), share);
}

TEST_F(CardInfo, JokersAndGemsTogetherBuyOneLevel) {
    SetBalance(CurrencyType::Gem, 500);
    CurrentInventory().jokerInventory->Add(JokerKind::Blueprint, 500);
    // With no holdings at all, jokers supply the whole row of prints and gems the whole price in
    // coins.
    const TurretItemPtr card = Open(5, {});
    finger.Tap("joker");
    finger.TapWhenReady("use");
    Wait(1); // to read the price
    finger.Tap("pay");
    Wait(1);
    EXPECT_EQ(card->level, 6);
    EXPECT_EQ(CurrentInventory().jokerInventory->jokerBlueprints, 500 - CostOf(5).prints);
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(CardInfo, ARefusedUpgradeCostsNothing) {
    const int level = FirstLevelWithTokens();
    const TurretItemPtr card = Open(level, CostOf(level));
    // The popup still holds the card, but the collection no longer does, so the upgrade fails
    // after the tap and the price must remain with the player.
    std::erase(CurrentInventory().GetCollectionTurrets(), card);
    finger.Tap("upgrade");
    ExpectError("Turret does not exists");
    EXPECT_EQ(Holdings(), CostOf(level));

    // One coin is too few, which leads to the gem offer; the same failure there must cost neither
    // gems nor the coin.
    SetBalance(CurrencyType::Coin, 1);
    SetBalance(CurrencyType::Gem, 5000);
    finger.Tap("upgrade");
    finger.TapWhenReady("pay");
    ExpectError("Turret does not exists");
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), 5000);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Coin), 1);
}

TEST_F(CardInfo, AnAbilityRisesOnGreenprintsAndLeavesItsTrail) {
    const AbilityItemPtr card = GiveCards(AbilityItem{AbilityType::Shield, RarityType::Common, ClassType::Utility});
    SetBalance(CurrencyType::Coin, CostOf(0).coins);
    CardFamily<AbilityItem>::AddPrints(CurrentInventory(), card->abilityType, CostOf(0).prints);
    Navigation().ShowPopup<AbilityInfoPopUp>(UIScreenName::AbilityInfoPopUp)->UpdateView(card, false);
    finger.TapWhenReady("upgrade");
    EXPECT_EQ(card->level, 1);
    EXPECT_EQ(CardFamily<AbilityItem>::CountPrints(CurrentInventory(), card->abilityType), 0);

    const std::vector<Json> journal = sandbox::Journal::Read(*Device().files);
    // Only the end of the name is compared, so whatever stands before it may vary.
    EXPECT_TRUE(std::ranges::any_of(journal, [](const Json& line) {
        return line["name"].AsString().ends_with(
            "AbilityInfoPopUp.DisplayAbilityInfo END abilityType=Shield, canUpgrade=true");
    }));
}

TEST_F(CardInfo, ACardNotOwnedCanOnlyBeRead) {
    // Jokers are given so that a lack of them cannot be the reason for the disabled joker button.
    CurrentInventory().jokerInventory->Add(JokerKind::Blueprint, 500);
    Show(CopyCard(TurretItem{kType, RarityType::Common, ClassType::Swift}), true);
    for (const char* control : {"equip", "upgrade", "maxUpgrade", "joker"})
        EXPECT_FALSE(Finger::CanPress(control)) << control;
}

TEST_F(CardInfo, UnequippingWaitsForItsFeature) {
    // The card comes from the current deck, so the equip button would take it out; the tap must
    // only explain what is still locked.
    const TurretItemPtr card = CurrentDeckList<TurretItem>().Items().front();
    Show(card, false);
    finger.Tap("equip");
    EXPECT_TRUE(CurrentInventory().HasTurret(card));
    EXPECT_EQ(TextOf("toastText"), "Complete chapter\u00A01 to unlock");
}

TEST_F(CardInfo, ThePagesSnapAndStartOverAtEachOpening) {
    const TurretItemPtr card = Open(0, {});
    const Ref<ScrollView> pages = Finger::Find("pages")->GetComponent<ScrollView>();
    const Vec2 middle = pages->GetTransform()->Position();
    // The finger moves left by twice the reach. With the middle at x = 500, 0.2 drags from 600 to
    // 400 and snaps back, while 0.6 drags from 800 to 200 and turns the page.
    for (const auto& [reach, page] : {std::pair(0.2f, 0.0f), std::pair(0.6f, 1.0f)}) {
        finger.Drag(middle * Vec2(1 + reach, 1), middle * Vec2(1 - reach, 1));
        Wait(1);
        EXPECT_NEAR(pages->HorizontalNormalizedPosition(), page, 0.001f);
    }
    // The second page is showing at this point, so a return to 0 can only come from opening again.
    Show(card, false);
    EXPECT_NEAR(pages->HorizontalNormalizedPosition(), 0, 0.001f);
}

TEST_F(CardInfo, EveryCardHasNamedStatsThatFitThePopup) {
    // Generic, so that it takes turrets and abilities alike. An empty list fails as well as one
    // with more than six stats.
    const auto check = [](const auto& card) {
        const StatList stats = ListedStats(*card);
        EXPECT_TRUE(!stats.empty() && stats.size() <= 6) << EnumName(card->CardType());
        for (const StatData& stat : stats)
            EXPECT_TRUE(IsValidTextKey(stat.name)) << stat.name;
    };
    std::ranges::for_each(AppData::Instance()->GetLockedTurrets({}), check);
    std::ranges::for_each(AppData::Instance()->GetLockedAbilities({}), check);
}

TEST_F(CardInfo, EveryOpponentOpensAndTheLevelIsKeptBetweenEnemies) {
    const auto popup = Navigation().ShowPopup<EnemyInfoPopup>(UIScreenName::EnemyInfoPopup);
    popup->UpdateView(EnemyType::HeavyBomber);
    EXPECT_EQ(TextOf("move"), "Air");
    finger.TapWhenReady("next");
    // Changing the enemy must not reset the level, which the tap on next raised to 2.
    for (const EnemyData& enemy : AppData::Instance()->enemyResources->enemiesData)
        popup->UpdateView(enemy.enemyType);
    EXPECT_EQ(TextOf("level"), "Level 2 / 24");
    // From level 2, 22 clicks reach 24; the other eight must have no effect.
    for (int i = 0; i < 30; ++i)
        popup->OnNextButtonClick();
    EXPECT_EQ(TextOf("level"), "Level 24 / 24");

    const auto bossPopup = Navigation().ShowPopup<BossInfoPopup>(UIScreenName::BossInfoPopup);
    // Nothing is compared here; the loop only requires that each boss can be displayed.
    for (const BossData& boss : AppData::Instance()->bossResources->bossDatas)
        bossPopup->UpdateView(boss.bossType);
    Wait(1);
}

} // namespace
} // namespace menu
