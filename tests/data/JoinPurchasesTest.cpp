/*
 * Tests how JoinPurchases merges the purchase lists and gem counters of two copies of an account.
 * The helpers build accounts whose counter matches their granted purchases, and ExpectJoined
 * merges them in both directions.
 */
#include "data/save/JoinPurchases.h"

#include "data/save/UserAccount.h"

#include <gmock/gmock.h>

namespace data {
namespace {

constexpr int kGemsFromBefore = 100;

PurchaseRecord Bought(const std::string& id, int64_t gems) {
    return {.id = id, .sku = "gem_pack_1", .isGranted = true, .credits = {{CurrencyType::Gem, gems}}};
}

UserAccount AccountWith(const std::vector<PurchaseRecord>& purchases) {
    UserAccount account;
    account.iapGem = kGemsFromBefore;
    for (const PurchaseRecord& purchase : purchases) {
        account.purchases.push_back(purchase);
        // Only granted purchases are in the counter; an owed one is listed but has added no gems
        // yet.
        if (purchase.isGranted) account.iapGem += purchase.credits.at(0).amount;
    }
    return account;
}

void ExpectJoined(UserAccount one, UserAccount other, int64_t gems, std::vector<std::string> ids) {
    for (int i = 0; i < 2; ++i) {
        UserAccount joined = one;
        JoinPurchases(joined, other);
        EXPECT_EQ(joined.iapGem, gems);
        std::vector<std::string> joinedIds;
        for (const PurchaseRecord& purchase : joined.purchases)
            joinedIds.push_back(purchase.id);
        EXPECT_THAT(joinedIds, testing::UnorderedElementsAreArray(ids));
        // Swapping the sides for the second round proves that the result does not depend on which
        // copy is merged into the other.
        std::swap(one, other);
    }
}

TEST(JoinPurchasesTest, WhatWasBoughtOnEitherSideCountsOnce) {
    const PurchaseRecord shared = Bought("shared", 80);
    const PurchaseRecord owed{.id = "later", .sku = "gem_pack_2"};
    ExpectJoined(AccountWith({shared, Bought("a", 500)}), AccountWith({shared, Bought("b", 20)}), kGemsFromBefore + 600,
                 {"shared", "a", "b"});
    // "later" is owed on one side and granted on the other. The granted record wins, so its 7 gems
    // join the shared 80.
    ExpectJoined(AccountWith({shared, owed}), AccountWith({shared, Bought("later", 7)}), kGemsFromBefore + 87,
                 {"shared", "later"});
    ExpectJoined(AccountWith({}), AccountWith({shared}), kGemsFromBefore + 80, {"shared"});
}

TEST(JoinPurchasesTest, ACopyWithoutAListHasItsPurchasesInTheCounters) {
    UserAccount old = AccountWith({Bought("a", 500)});
    // The list is gone but the counter still holds 100 + 500. With the same player id on both
    // sides, the device's "a" is already in that 600 and must not be added again.
    old.purchases.clear();
    old.gameCenterId = "player";
    UserAccount device = AccountWith({Bought("a", 500)});
    device.gameCenterId = "player";
    ExpectJoined(old, device, kGemsFromBefore + 500, {"a"});

    // Built by hand because AccountWith would add the 100 earlier gems. This copy has no player
    // id, so its 80 come on top: 600 + 80 = 680.
    UserAccount freshInstall;
    freshInstall.purchases = {Bought("b", 80)};
    freshInstall.iapGem = 80;
    ExpectJoined(old, freshInstall, kGemsFromBefore + 580, {"b"});
}

} // namespace
} // namespace data
