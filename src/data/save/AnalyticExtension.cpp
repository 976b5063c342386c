/*
 * Turns a currency change into an analytics event. The reason is looked up in the table for its
 * direction, and the category found there is sent with the currency's name, the count and the
 * reason's name. Sources and sinks have separate tables because some reasons, such as
 * `LuckySpinner`, occur in both directions and others in only one. A reason without a category
 * sends nothing.
 */
#include "data/save/AnalyticExtension.h"

#include "analytics/AnalyticManager.h"

#include <algorithm>

namespace data::AnalyticExtension {
namespace {

using enum SinkSourceReason;

// The first name belongs to the currency numbered 1, so the order must follow the enum, and a new
// currency needs its name here.
constexpr std::array CurrencyString = {"coin",       "gem",           "goldenKey",     "silverKey",
                                       "reviveCoin", "spinnerTicket", "legendaryToken"};

constexpr const char* UPGRADE = "upgrade";
constexpr const char* CHEST = "chest";
constexpr const char* GAMEPLAY = "gameplay";
constexpr const char* REWARD = "reward";
constexpr const char* SHOP = "shop";
constexpr const char* PROGRESS = "progress";
constexpr const char* EXCHANGE = "exchange";
constexpr const char* SUBSCRIPTION = "Subscription";

struct Flow {
    SinkSourceReason reason;
    const char* category;
};

// The search takes the first row with the reason, so a second row for the same reason would have
// no effect.
constexpr Flow kSources[] = {
    {QuickEarning, REWARD},
    {DailyShopItem, REWARD},
    {InitialSource, REWARD},
    {TransferAbility, PROGRESS},
    {TransferTurret, PROGRESS},
    {NewBossIntroduction, GAMEPLAY},
    {ChestReward, REWARD},
    {InGameReward, GAMEPLAY},
    {LuckySpinner, REWARD},
    {OfferPack, SHOP},
    {ShopChest, SHOP},
    {ShopCurrency, REWARD},
    {ShopKit, SHOP},
    {ShopSubscription, SHOP},
    {OfflineEarning, REWARD},
    {MileStone, REWARD},
    {DailyReward, REWARD},
    {Quest, REWARD},
    {DisassembleAbility, PROGRESS},
    {DisassembleTurret, PROGRESS},
    {DeckSlot, UPGRADE},
    {PlayerLevelUp, REWARD},
    {MiniShop, SHOP},
    {MiniMidiMaxi, SHOP},
    {Element, EXCHANGE},
    {DailyDrop, SUBSCRIPTION},
};

constexpr Flow kSinks[] = {
    {UpgradeTurret, UPGRADE}, {UpgradeAbility, UPGRADE}, {Revive, GAMEPLAY},
    {QuickEarning, REWARD},   {OpenChest, CHEST},        {OpenGachaChest, CHEST},
    {Booster, GAMEPLAY},      {RefreshDeck, GAMEPLAY},   {InsufficientRedirected, EXCHANGE},
    {SkillUpgrade, UPGRADE},  {BuyCoin, SHOP},           {DailyShopItem, REWARD},
    {LuckySpinner, REWARD},   {ShopKit, SHOP},           {DeckSlot, UPGRADE},
    {Element, EXCHANGE},      {HighPowerSupply, SHOP},
};

/// Null for a reason that is not reported in this direction.
const char* CategoryOf(SinkSourceReason reason, std::span<const Flow> flows, std::string_view direction) {
    // These are left out on purpose, so they return before the search and do not cause the warning
    // meant for a reason that lacks a row.
    if (reason == CheatConsole || reason == ChangeUsername || reason == XPGained) return nullptr;
    const auto flow = std::ranges::find(flows, reason, &Flow::reason);
    if (flow != flows.end()) return flow->category;
    Log::Warning(fmt::format("invalid {} Reason: {}", direction, reason));
    return nullptr;
}

const char* NameOf(CurrencyType currency) {
    // For a currency numbered 0 the index wraps to the largest `size_t`, and `at` throws
    // `std::out_of_range` instead of reading outside the array.
    return CurrencyString.at(size_t(currency) - 1);
}

} // namespace

void SourceEvent(int count, CurrencyType currency, SinkSourceReason reason) {
    const char* category = CategoryOf(reason, kSources, "Source");
    // The name is looked up only once there is a category, so an unreported reason never reaches
    // the range check in `NameOf`.
    if (category) analytics::AnalyticManager::LogSourceEvent(NameOf(currency), count, category, EnumName(reason));
}

void SinkEvent(int count, CurrencyType currency, SinkSourceReason reason) {
    const char* category = CategoryOf(reason, kSinks, "Sink");
    if (category) analytics::AnalyticManager::LogSinkEvent(NameOf(currency), count, category, EnumName(reason));
}

} // namespace data::AnalyticExtension
