/*
 * Checks the rules behind the shop's offers without playing the menu: time windows, reward
 * amounts, price texts, draw guarantees and weights. Tests call the rule code directly with small
 * configurations, fixed dates or fixed random sources, so that each expected number can be worked
 * out by hand. Some rules also read and write the player's profile, and there the tests compare
 * the returned result with the saved state.
 */
#include "support/PlayerFixture.h"

#include "data/cards/CardFamily.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/UserProfile.h"
#include "economy/grants/MiniMidiMaxiRewardResolver.h"
#include "economy/grants/MiniMidiMaxiStateMachine.h"
#include "menu/shop/daily/DailyDeals.h"
#include "menu/shop/kits/KitRewards.h"
#include "menu/shop/offers/PackLook.h"
#include "menu/shop/roulette/RouletteWheel.h"
#include "menu/shop/supply/HighPowerWishlist.h"
#include "menu/shop/threetier/MiniMidiMaxiRewardAmountFormatter.h"

namespace menu {
namespace {

class OfferRules : public support::PlayerFixture {
protected:
    static HighPowerSupplyState& Supply() { return CurrentProfile().highPowerSupply; }
};

TEST_F(OfferRules, TheTripleDealCyclesThroughItsWindowAndCooldown) {
    using namespace economy::MiniMidiMaxiStateMachine;
    using enum MiniMidiMaxiLifecycleState;
    MiniMidiMaxiConfig config;
    config.unlockAfterCompletedChapter = 3;
    config.activeDurationDays = 3;
    config.cooldownDays = 4;
    const DateTime start = DateTime::Min().AddDays(1);
    MiniMidiMaxiSaveData record;
    // Chapter 2 is below the required 3, so the deal does not become ready and cannot be activated
    // either.
    EXPECT_FALSE(Synchronize(record, config, 2, start));
    EXPECT_FALSE(Activate(record, config, start));
    EXPECT_TRUE(Synchronize(record, config, 3, start));
    EXPECT_TRUE(Activate(record, config, start));
    EXPECT_EQ(record.opportunityId, "mmm_1_00010102000000");

    // Works on a copy, which keeps record unchanged for the purchases below. The window ends on
    // day 3 and the cooldown counts from there, 3 + 4 = 7, although nobody looked before day 6.
    MiniMidiMaxiSaveData ignored = record;
    Synchronize(ignored, config, 3, start.AddDays(6));
    EXPECT_EQ(ignored.state, Cooldown);
    EXPECT_EQ(ignored.cooldownUntilUtc, start.AddDays(7));
    MiniMidiMaxiSaveData absent = record;
    // Day 10 lies past both the window and the cooldown, so a single call goes all the way to
    // Ready.
    Synchronize(absent, config, 3, start.AddDays(10));
    EXPECT_EQ(absent.state, Ready);

    // The window may have ended while the store was asking.
    for (const int day : {1, 6}) {
        // The purchase on day 1 sets a cooldown until day 5. By day 6 that is over and no window
        // is open, yet the purchase is still recorded and the cooldown moves to day 10.
        Synchronize(record, config, 3, start.AddDays(day));
        CompletePurchase(record, config, "mini", start.AddDays(day));
        EXPECT_FALSE(CanPurchase(record, "midi", start.AddDays(day)));
        EXPECT_EQ(record.purchasedSku, "mini");
        EXPECT_EQ(record.cooldownUntilUtc, start.AddDays(day + 4));
    }
}

TEST_F(OfferRules, ABundleOfTiersSumsCurrenciesButNotPrints) {
    using enum MiniMidiMaxiRewardKind;
    using enum MiniMidiMaxiTierId;
    MiniMidiMaxiConfig config;
    config.tiers = {{.id = Mini, .rewards = {{Gem, "", 50}, {Blueprint, "", 2.5f}, {GoldenKey, "", 0}}},
                    {.id = Midi, .rewards = {{Gem, "", 50}, {Blueprint, "", 3.5f}, {CoinToken, "", 2}}},
                    {.id = All, .includedTiers = {Mini, Midi, Maxi}}};
    std::vector<int> amounts;
    for (const Reward& reward : economy::MiniMidiMaxiRewardResolver::Resolve(config, All, 720))
        amounts.push_back(reward.Amount);
    // Gems add up to 50 + 50 = 100. Prints stay apart and a half rounds to the even number, 2.5 to
    // 2 and 3.5 to 4. Two coin tokens at 720 give 1440. The zero keys are dropped, and the Maxi
    // tier, which has no entry here, adds nothing.
    EXPECT_THAT(amounts, testing::ElementsAre(100, 2, 4, 1440));
}

TEST_F(OfferRules, TheCrossedOutPriceIsInTheCurrencyOfTheStore) {
    const std::tuple<const char*, const char*, const char*> cases[] = {{"USD", "$0.99", "$3.96"},
                                                                       {"EUR", "1,09 €", "4.36 €"},
                                                                       {"JPY", "¥1,600", "¥6400"},
                                                                       {"IDR", "Rp 79.000", ""},
                                                                       {"EUR", "gratis", ""}};
    // The store's price is scaled by 3.96 / 0.99 = 4, so 1,09 becomes 4.36 and 1,600 becomes 6400,
    // with the currency sign kept in its place. The last two texts give an empty string.
    for (const auto& [code, price, crossedOut] : cases)
        EXPECT_EQ(PackLook::CrossedOutPrice({.LocalisedPrice = price, .CurrencyCode = code}, 0.99f, 3.96f), crossedOut);
    const AppStoreProduct inRials{.LocalisedPrice = "5000000 ریال", .CurrencyCode = "IRR"};
    EXPECT_EQ(PackLook::CrossedOutPrice(inRials, 4.99f, 24.95f), "25000000 ریال");
}

TEST_F(OfferRules, ADealWithoutAKnownTypeIsRefused) {
    EXPECT_TRUE(DailyDeals::CanGrant({.rewardType = RewardType::Turret, .Index = int(TurretType::Cannon)}));
    EXPECT_FALSE(DailyDeals::CanGrant({.rewardType = RewardType::Turret}));
    ExpectError("has no reward Index");
    EXPECT_FALSE(DailyDeals::CanGrant({.rewardType = RewardType::Greenprint, .Index = 999, .sku = "daily_6"}));
    ExpectError("Invalid AbilityType value 999 for greenprint daily deal 'daily_6'");

    const ShopSection& section =
        *FindBy(App().shopResources->shopElementLists.shopElements, &ShopSection::SectionType, SectionTypes::Daily);
    DailyDeals::Refresh(section);
    // Refers to the saved deal itself, so the assignments below plant a deal in the profile.
    // Refresh has to run first, so that there is a second item to overwrite.
    DailyShopCardDto& saved = CurrentProfile().lastDailyShopUpdateTime->savedItems->at(1);
    for (const int unknown : {0, 999}) {
        saved = {.rewardType = RewardType::Turret, .Index = unknown, .sku = "daily_2"};
        EXPECT_EQ(DailyDeals::Current(section).at(1).card.rewardType, RewardType::None);
    }
}

TEST_F(OfferRules, TierAmountsAreRoundedUp) {
    // The steps are uneven: 101,000 goes up to 110K but 121,000 to 125K. Rounding may also reach
    // the next unit, as 995,000 does, and a negative amount becomes 0.
    const std::pair<int, const char*> cases[] = {{9999, "9,999"},  {12001, "15K"},   {101000, "110K"},
                                                 {121000, "125K"}, {995000, "1.0M"}, {1234567, "1.3M"},
                                                 {-5, "0"}};
    for (const auto& [amount, text] : cases)
        EXPECT_EQ(MiniMidiMaxiRewardAmountFormatter::Format(amount), text);
}

TEST_F(OfferRules, TheSupplyKeepsItsFloorsAndRefusesABatchThatCannotMeetOne) {
    AddToDeck(TurretType::Cannon);
    std::vector<Reward> table = {{RewardType::GoodTower, 1, 99}, {RewardType::EpicTower, 1, 1}};
    // Both random sources return 0, so the good tower wins unless a floor steps in. That makes
    // nine good towers and an Epic one on the tenth draw.
    const HighPowerSupplyService unlucky([](int) { return 0; }, [](float) { return 0.0f; });
    const HighPowerOpenResult ten = unlucky.Open(table, 10);
    ASSERT_EQ(ten.Rewards.size(), 2u);
    EXPECT_EQ(ten.Rewards[0].amount, 9);
    EXPECT_EQ(ten.Draws[9].Rarity, RarityType::Epic);

    // A single opening would be number 46. Ten would run from 46 to 55 and pass 50, where a
    // Legendary is due that the table does not yet hold. Later, index 4 of the batch is that
    // opening: 45 + 5 = 50.
    Supply().totalOpenings = 45;
    std::string error;
    EXPECT_TRUE(HighPowerSupplyService::CanOpen(table, 1, error));
    EXPECT_FALSE(HighPowerSupplyService::CanOpen(table, 10, error));
    EXPECT_EQ(error, "No eligible Legendary reward for opening 50.");
    table.push_back({RewardType::LegendaryTower, 1, 1});
    const HighPowerDrawResult fiftieth = unlucky.Open(table, 10).Draws.at(4);
    EXPECT_EQ(fiftieth.Rarity, RarityType::Legendary);
    EXPECT_FALSE(fiftieth.WasEpicGuarantee);
    EXPECT_EQ(Supply().totalOpenings, 55);
}

TEST_F(OfferRules, AWishlistedTypeHasASecondTicket) {
    using enum TurretType;
    const std::vector<TurretType> seven{Cannon, Tesla, Mortar, Laser, Vulcan, Spike, Mines};
    for (const TurretType type : seven)
        AddToCollection(type);
    EXPECT_NE(HighPowerWishlist::GetOrderedWishlistCards().at(0).ClassType, ClassType::None)
        << "the saved cards lack it";
    EXPECT_FALSE(HighPowerWishlist::SaveWishlist(seven, {}));
    EXPECT_TRUE(HighPowerWishlist::SaveWishlist({Tesla, Tesla, None}, {}));
    // The list saved before already comes down to one Tesla, so there is nothing to change and the
    // call returns false.
    EXPECT_FALSE(HighPowerWishlist::SaveWishlist({Tesla}, {}));

    // Picks the last ticket, which here is the extra one of the wished Tesla. The boosted count
    // then rises by the 3 cards of the reward and not by one per draw.
    const HighPowerSupplyService lastTicket([](int count) { return count - 1; }, [](float total) { return total; });
    const HighPowerDrawResult draw = lastTicket.Open({{RewardType::RareTower, 3, 1}}, 1).Draws.at(0);
    EXPECT_EQ(draw.CardType, int(Tesla));
    EXPECT_TRUE(draw.WonWishlistBonusTicket);
    EXPECT_EQ(Supply().wishlistBoostedDropCount, 3);
}

TEST_F(OfferRules, TenKitsStockTheirPrintsAndShowThemFirst) {
    AddToDeck(TurretType::Cannon);
    const RewardItems items =
        KitRewards::HandleRewards({{RewardType::Coin, 100}, {RewardType::RandomBlueprint, 50}}, 10);
    EXPECT_EQ(items.back().amount, 1000);
    int stocked = 0;
    // Stops before the last item, which is the coins. The stock is read once per item, so a type
    // listed twice would count twice and break the sum of 50 * 10 = 500.
    for (size_t i = 0; i + 1 < items.size(); ++i)
        stocked += CardFamily<TurretItem>::CountPrints(CurrentInventory(), TurretType(*items[i].Index));
    EXPECT_EQ(stocked, 500);
    EXPECT_LE(items.size(), 4u);
}

TEST_F(OfferRules, TheRouletteDrawsByWeight) {
    const RouletteWheel wheel = RouletteWheel::Load().value();
    float total = 0;
    for (const Reward& reward : wheel.Rewards())
        total += reward.chance;
    // PickIndex takes a share from 0 to 1, so the weight is divided by the total. Values on either
    // side of the first border pick neighbours, and 1 itself still falls on the last reward.
    const float firstShare = wheel.Rewards()[0].chance / total;
    EXPECT_EQ(wheel.PickIndex(firstShare - 0.001f), 0);
    EXPECT_EQ(wheel.PickIndex(firstShare + 0.001f), 1);
    EXPECT_EQ(wheel.PickIndex(1), std::ssize(wheel.Rewards()) - 1);
}

} // namespace
} // namespace menu
