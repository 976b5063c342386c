/*
 * Books paid orders and hands out their goods, with the account and the profile settled
 * separately. Record lists an order as owed, and DeliverOwed walks the list and gives each side
 * what it still lacks: isGranted on the record speaks for the account, the order id in the
 * profile's own list for the profile. Each delivery works on both saves at once and puts both back
 * if it throws, so a failed order stays owed for the next call. Goods that run for a time are
 * marked undated while the clock is not trusted, and DateUndated starts them anew later.
 */
#include "economy/grants/PurchaseLedger.h"

#include "data/CurrentSave.h"
#include "data/design/FindBy.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/save/CurrencyCounters.h"
#include "data/save/KeptSaves.h"
#include "economy/grants/ProductGrants.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/core/Strings.h"
#include "foundation/time/TrustedClock.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace economy::PurchaseLedger {
namespace {

/// Older versions listed the orders that they had granted here.
constexpr const char* kOldLogKey = "FinishedTransactions";

bool IsInOldLog(const std::string& id) {
    return Contains(Device().preferences->GetString(kOldLogKey), id);
}

const PurchaseRecord* Find(const std::string& id) {
    return FindBy(CurrentAccount().purchases, &PurchaseRecord::id, id);
}

/// The store does not know the players of one phone apart, and reports an order until it is consumed.
std::optional<PurchaseRecord> FindOfOthers(const std::string& id) {
    const std::string playerId = CurrentAccount().gameCenterId.value_or("");
    // A new account may be that of any of them.
    if (playerId.empty()) return std::nullopt;
    for (const auto& account : KeptSaves::FindAccountsOfOthers(playerId)) {
        // The record is returned as a copy, so it does not depend on the accounts of this list,
        // which go out of use with the loop.
        if (const PurchaseRecord* purchase = FindBy(account->purchases, &PurchaseRecord::id, id)) return *purchase;
    }
    return std::nullopt;
}

bool IsInProfile(const std::string& id) {
    return std::ranges::count(CurrentProfile().purchases, id) > 0;
}

// Judged by the id alone: "starter_pack" ends the ads, while "gem_pack" and "deck_slot_1" do not.
bool EndsTheAds(const std::string& sku) {
    return Contains(sku, "pack") && !Contains(sku, "gem");
}

// These kinds go to the account if the grant counts them as bought. All other rewards follow the
// profile.
bool IsCurrency(RewardType type) {
    using enum RewardType;
    return std::ranges::count(
               std::array{Coin, Gem, GoldenKey, SilverKey, ReviveCoin, SpinnerTicket, LegendaryToken, OfflineCoinHours},
               type) > 0;
}

/// Both roots, to be put back if a delivery fails half way.
class Snapshot {
public:
    Snapshot() : account(ToJson(CurrentAccount())), profile(ToJson(CurrentProfile())) {}

    // Puts new objects in place of both roots, so no reference or pointer into the old account or
    // profile may be used afterwards.
    void PutBack() const {
        Hub().userAccount = std::make_shared<UserAccount>();
        ReadJson(*Hub().userAccount, account);
        Hub().userProfile = std::make_shared<UserProfile>();
        ReadJson(*Hub().userProfile, profile);
    }

private:
    Json account;
    Json profile;
};

// Compares the bought counters with a copy of the account taken before the grant. A counter that
// went from 500 to 620 gives a credit of 120, and unchanged ones are left out.
std::vector<PurchaseCredit> CreditsSince(const UserAccount& before) {
    std::vector<PurchaseCredit> credits;
    for (const CurrencyCounters& counters : kCurrencyCounters) {
        const int64_t added = CurrentAccount().*counters.bought - before.*counters.bought;
        if (added != 0) credits.push_back({counters.type, added});
    }
    return credits;
}

RewardItems GrantRewards(const ProductGrant& grant, bool toAccount, bool toProfile) {
    RewardItems items;
    for (const Reward& reward : grant.rewards) {
        const bool belongsToAccount = grant.isCurrencyBought && IsCurrency(reward.rewardType);
        // Skips what the other side already has. If the account was served but a new profile lacks
        // the order, a pack of bought gems and a card gives the card only. With isCurrencyBought
        // off, everything depends on the profile.
        if (belongsToAccount ? !toAccount : !toProfile) continue;
        RewardItems granted = RewardSystem::HandleReward(reward, grant.isCurrencyBought, grant.reason);
        // Tickets are granted without an item.
        if (reward.rewardType == RewardType::SpinnerTicket)
            granted.push_back(LookItem(reward.rewardType, reward.Amount));
        std::ranges::move(granted, std::back_inserter(items));
    }
    return items;
}

// Grant compares these keys with <, so their text must sort in the order of the seasons.
std::string RunningSeason() {
    return SeasonPassCalendar::GetPeriod(TrustedClock::UtcNow()).Key;
}

/// Season passes and subscriptions run from the day of their purchase.
void StartTerm(PurchaseRecord& purchase, const ProductGrant& grant) {
    if (!grant.isForOneSeason && !grant.startTerm) return;
    if (grant.isForOneSeason) purchase.season = RunningSeason();
    if (grant.startTerm) grant.startTerm(CurrentAccount());
    // Set again on each run, so a term that DateUndated restarts under a trusted clock loses the
    // mark. Goods without a term return above and never get it.
    purchase.isUndated = !TrustedClock::IsTrusted();
}

/// For a profile that takes over: its season is known, and may be over.
bool IsOfKnownSeason(const PurchaseRecord& purchase, const ProductGrant& grant) {
    return grant.isForOneSeason && purchase.isGranted && !purchase.isUndated;
}

// `purchase` is a copy from before the delivery, so its isGranted stays false throughout a first
// grant, even after the stored record is set. The stored record is reached by index.
RewardItems Grant(const PurchaseRecord& purchase, const ProductGrant& grant, size_t index) {
    const bool toAccount = !purchase.isGranted;
    const bool toProfile = !IsInProfile(purchase.id);
    const UserAccount before = CurrentAccount();
    RewardItems items = GrantRewards(grant, toAccount, toProfile);
    if (toAccount) {
        UserAccount& account = CurrentAccount();
        grant.changeAccount(account);
        account.isAdFree |= EndsTheAds(purchase.sku);
        account.purchases[index].isGranted = true;
        // Must come after GrantRewards and changeAccount, or the credits would miss what they
        // added.
        account.purchases[index].credits = CreditsSince(before);
        StartTerm(account.purchases[index], grant);
        // Shown with the account's share only, so a profile that takes over does not present the
        // change again.
        items.insert(items.end(), grant.changeItems.begin(), grant.changeItems.end());
    }
    if (toProfile) {
        // A first delivery is never treated as ended, since its copy is not yet granted.
        const bool hasEnded = IsOfKnownSeason(purchase, grant) && purchase.season < RunningSeason();
        if (!hasEnded) grant.changeProfile(CurrentProfile());
        // The id is noted even if the season is over, so that the pass is settled and not looked
        // at again.
        CurrentProfile().purchases.push_back(purchase.id);
    }
    return items;
}

std::optional<ProductGrant> FindGrant(const std::string& sku, const std::string& soldSku, SinkSourceReason soldAs) {
    auto grant = FindProductGrant(sku);
    // Only the product just sold takes the given reason; other owed orders delivered in the same
    // call keep their own.
    if (grant && sku == soldSku && soldAs != SinkSourceReason::Unknown) grant->reason = soldAs;
    return grant;
}

std::optional<PurchasedGoods> Deliver(size_t index, const std::string& soldSku, SinkSourceReason soldAs) {
    // A copy, because PutBack replaces the account and the error message still needs the id.
    const PurchaseRecord purchase = CurrentAccount().purchases[index];
    if (purchase.isGranted && IsInProfile(purchase.id)) return std::nullopt;
    const Snapshot snapshot;
    try {
        const auto grant = FindGrant(purchase.sku, soldSku, soldAs);
        if (!grant) throw std::runtime_error("the game does not sell it");
        // Without a trusted date nobody can tell whether the season is over. Nothing has changed
        // yet, so the order simply waits for a later call.
        if (IsOfKnownSeason(purchase, *grant) && !TrustedClock::IsTrusted()) return std::nullopt;
        PurchasedGoods goods{.sku = purchase.sku, .isNew = !purchase.isGranted};
        Hub().ChangeTogether([&] { goods.items = Grant(purchase, *grant, index); });
        return goods;
    } catch (const std::exception& error) {
        snapshot.PutBack();
        BetterDebug::LogError(fmt::format("[IAP] '{}' stays owed: {}", purchase.sku, error.what()));
        return std::nullopt;
    }
}

} // namespace

void Record(const std::string& id, const std::string& sku) {
    if (Find(id) || FindOfOthers(id)) return;
    // Orders from the old log are listed as granted on both sides, so that DeliverOwed finds
    // nothing left to give.
    const bool isGranted = IsInOldLog(id);
    CurrentAccount().purchases.push_back({.id = id, .sku = sku, .isGranted = isGranted});
    if (isGranted) CurrentProfile().purchases.push_back(id);
}

bool IsGranted(const std::string& id) {
    if (const PurchaseRecord* purchase = Find(id)) return purchase->isGranted;
    const auto purchase = FindOfOthers(id);
    return purchase && purchase->isGranted;
}

// Looks at the account's side only: goods that just the profile lacks do not count as owed here.
bool IsOwed(const std::string& sku) {
    return std::ranges::any_of(CurrentAccount().purchases, [&](const PurchaseRecord& purchase) {
        return purchase.sku == sku && !purchase.isGranted;
    });
}

std::vector<PurchasedGoods> DeliverOwed(const std::string& soldSku, SinkSourceReason soldAs) {
    std::vector<PurchasedGoods> delivered;
    // Goes by index and fetches the account anew each time, because a failed delivery replaces it
    // and would leave iterators dangling. One failure does not stop the orders after it.
    for (size_t i = 0; i < CurrentAccount().purchases.size(); ++i) {
        if (auto goods = Deliver(i, soldSku, soldAs)) delivered.push_back(std::move(*goods));
    }
    return delivered;
}

bool DateUndated() {
    if (!TrustedClock::IsTrusted()) return false;
    bool hasDated = false;
    for (PurchaseRecord& purchase : CurrentAccount().purchases) {
        if (!purchase.isUndated) continue;
        if (const auto grant = FindProductGrant(purchase.sku)) StartTerm(purchase, *grant);
        // Cleared even if the product is no longer sold, so the record is not tried again each
        // time.
        purchase.isUndated = false;
        hasDated = true;
    }
    return hasDated;
}

} // namespace economy::PurchaseLedger
