/*
 * Guards the balance of the shipped shop, subscription and chest tables, so a change to a price or
 * reward can fail here without any code change. Cost and Yield reduce a shop item to one price and
 * one average payout, and the tests compare the ratios. Several checks walk a table in its listed
 * order and take that order to run from small to large.
 */
#include "data/DataHub.h"
#include "data/design/FindBy.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "economy/chests/ChestRewardHelper.h"
#include "menu/chests/slots/ChestRules.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

class PricesTest : public support::PlayerFixture {
protected:
    const std::vector<ShopSection>& Sections() { return App().shopResources->shopElementLists.shopElements; }
    // The section is dereferenced as soon as it is found, so the type asked for must exist in the
    // shop table.
    const std::vector<SectionItem>& ItemsOf(SectionTypes type) {
        return FindBy(Sections(), &ShopSection::SectionType, type)->SectionItems;
    }
    float DollarsFor(float gems);
};

// Gives 0 when the item has no price in that currency, which callers use to tell whether it is
// sold for it.
float Cost(const SectionItem& item, PriceType type) {
    const Price* price = FindBy(item.prices, &Price::priceType, type);
    return price ? price->cost : 0;
}

/// What one purchase pays of that kind on average; an item with chances draws one of its rewards.
float Yield(const SectionItem& item, RewardType kind, bool isDrawn = false) {
    float amount = 0, chances = 0;
    for (const Reward& reward : item.GetRewards(0)) {
        chances += reward.chance;
        if (reward.rewardType == kind) amount += static_cast<float>(reward.Amount) * (isDrawn ? reward.chance : 1);
    }
    // Chances are weights and need not add up to 1. With 10 gems at weight 1 and another reward at
    // weight 3, the average is 10 / 4 = 2.5 gems.
    return isDrawn ? amount / chances : amount;
}

/// By the price of the biggest pack that is not too big.
float PricesTest::DollarsFor(float gems) {
    float dollarsPerGem = 0;
    for (const SectionItem& pack : ItemsOf(SectionTypes::GemSection)) {
        const float packed = Yield(pack, RewardType::Gem);
        // Later packs overwrite earlier ones, so the packs must be listed by rising size. With
        // packs of 100 for 1 dollar and 500 for 4, 300 gems are worth 3 dollars and 600 are worth
        // 4.80. Below the smallest pack the result is 0.
        if (packed <= gems) dollarsPerGem = Cost(pack, PriceType::USD) / packed;
    }
    return gems * dollarsPerGem;
}

TEST_F(PricesTest, NoBiggerPackIsWorseValue) {
    const auto expectRising = [&](SectionTypes section, RewardType kind, PriceType currency) {
        float best = 0;
        for (const SectionItem& pack : ItemsOf(section)) {
            const float value = Yield(pack, kind) / Cost(pack, currency);
            EXPECT_GE(value, best) << pack.sku;
            // Each pack is compared with the one before it; equal value passes. If all pass, the
            // last value is the best and is what the caller gets.
            best = value;
        }
        return best;
    };
    expectRising(SectionTypes::CoinSection, RewardType::Coin, PriceType::Gem);
    const float mostGems = expectRising(SectionTypes::GemSection, RewardType::Gem, PriceType::USD);

    // Chapter packs must beat even the best gem pack, and a tie fails.
    for (const SectionItem& pack : ItemsOf(SectionTypes::ChapterPack))
        EXPECT_GT(Yield(pack, RewardType::Gem) / Cost(pack, PriceType::USD), mostGems) << pack.sku;
}

TEST_F(PricesTest, ACoinPackNeverCostsMoreThanThePromptForMissingCoins) {
    for (const SectionItem& pack : ItemsOf(SectionTypes::CoinSection)) {
        const int coins = RoundToInt(Yield(pack, RewardType::Coin));
        EXPECT_LE(Cost(pack, PriceType::Gem), DataHub::GetGemCostForCoinPurchase(coins)) << pack.sku;
    }
}

TEST_F(PricesTest, NothingBoughtInTheGamePaysForItself) {
    for (const ShopSection& section : Sections()) {
        // Roulette items pay out one of their rewards, so their gems are averaged by chance
        // instead of added up.
        const bool isDrawn = section.SectionType == SectionTypes::Roulette;
        for (const SectionItem& item : section.SectionItems) {
            const float gems = Yield(item, RewardType::Gem, isDrawn);
            if (Cost(item, PriceType::Gem) > 0) EXPECT_LT(gems, Cost(item, PriceType::Gem)) << item.sku;
            // An item sold for coins may give neither coins nor gems. Gems count too, since they
            // can buy coins.
            if (Cost(item, PriceType::Coin) > 0) EXPECT_EQ(gems + Yield(item, RewardType::Coin), 0) << item.sku;
        }
    }
}

TEST_F(PricesTest, ASubscriptionIsWorthWhatItsBadgeSays) {
    constexpr int kDays = 30;
    for (const SubscriptionData& card : App().shopResources->subscriptionData) {
        // Counts the first reward of each list: the starting gems plus 30 daily payments.
        const int gems = card.startReward.at(0).Amount + kDays * card.dailyReward.at(0).Amount;
        // The badge is a percentage of the price. Gems worth 16 dollars on a 5 dollar card allow a
        // badge of up to 320.
        EXPECT_LE(card.offerValue, 100 * DollarsFor(gems) / card.price) << card.sku;
    }
}

TEST_F(PricesTest, ARarerChestPaysNoFewerCoinsForItsWait) {
    for (const int chapter : {0, App().MaxChapterCount()}) {
        // The comparison starts afresh for each chapter, and the chests must be listed from common
        // to rare.
        int best = 0;
        for (const ChestType type : {ChestType::Silver, ChestType::Gold, ChestType::Plat, ChestType::Great}) {
            const int coins =
                economy::ChestRewardHelper::CalculateCoinCount(*App().chestResources->Get(type), chapter, 1);
            // Coins per gem of the full skip price, with the fraction dropped, so a rarer chest
            // may be worse by less than one coin per gem and still pass.
            const int value = coins / menu::ChestRules::FullGemCost(type);
            EXPECT_GE(value, best) << EnumName(type);
            best = value;
        }
    }
}

} // namespace
} // namespace data
