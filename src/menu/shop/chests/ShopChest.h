#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/enums/CurrencyType.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"
#include "menu/shop/chests/ChestAnalytics.h"

namespace menu {

/// The entry that a roll from 0 up to the sum of the chances lands on; nothing when they sum to 0.
std::optional<Reward> PickByChance(const std::vector<Reward>& rewards, double roll);

/// The rules of one chest of the shop. An opening is paid, granted and saved in one step, and gives the items to show;
/// one that cannot happen gives nothing and costs nothing.
class ShopChest {
public:
    static constexpr const char* STANDARD_CHEST = "standard_chest";
    static constexpr const char* OPAL_CHEST = "opal_chest";

    explicit ShopChest(SectionItem item) : item(std::move(item)) {}

    const std::string& Sku() const { return item.sku; }
    /// Every other chest takes the opal one's key and records.
    bool IsStandard() const { return item.sku == STANDARD_CHEST; }
    int64_t Keys() const;
    float GemCost() const;
    bool CanPay() const;
    /// Not positive while the ad option is ready.
    TimeSpan AdCooldownLeft() const;
    bool IsAdReady() const { return AdCooldownLeft() <= TimeSpan{}; }
    /// Keeps the profile's flag, which the tab's badge reads, true to the clock. True if it changed.
    bool RecordAdReadiness() const;
    TimeSpan AdCooldown() const;
    std::optional<DateTime>& CooldownEnd() const;
    /// Whether its table can give a reward at all.
    bool HoldsAnything() const;

    /// With a key if there is one, or else with gems.
    std::optional<RewardItems> Buy() const;
    std::optional<RewardItems> OpenForAd() const;

private:
    CurrencyType KeyCurrency() const { return IsStandard() ? CurrencyType::SilverKey : CurrencyType::GoldenKey; }
    void StartCooldown() const;
    std::optional<Reward> DetermineReward() const;
    RewardItems HandleGettingReward(const Reward& reward, ChestOpenType openType) const;

    SectionItem item;
};

} // namespace menu
