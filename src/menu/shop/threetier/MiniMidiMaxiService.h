#pragma once

#include "data/design/shop/MiniMidiMaxiConfig.h"
#include "data/records/ShopRecords.h"
#include "data/rewards/Reward.h"
#include "data/store/PurchasedGoods.h"

namespace menu {

/// Runs the three-tier offer on the player's profile and sells its tiers. It is held by a shared pointer, so that a
/// payment can still be completed after the menu has gone.
class MiniMidiMaxiService : public std::enable_shared_from_this<MiniMidiMaxiService> {
public:
    Event<> Changed;

    /// The design data, which outlives every scene.
    explicit MiniMidiMaxiService(const MiniMidiMaxiConfig& config) : config(config) {}

    const MiniMidiMaxiConfig& Config() const { return config; }
    MiniMidiMaxiLifecycleState LifecycleState() const;
    DateTime ExpiresAtUtc() const;
    bool ShouldAutoShow() const;
    bool IsButtonVisible() const;
    void Synchronize();
    /// Zero outside the window.
    TimeSpan GetRemainingTime();
    void ActivateOnImpression();
    std::string GetPrice(MiniMidiMaxiTierId tierId) const;
    std::vector<Reward> GetRewards(MiniMidiMaxiTierId tierId) const;
    void Purchase(MiniMidiMaxiTierId tierId);

private:
    void Present(const PurchasedGoods& goods);
    void PersistAndNotify();

    const MiniMidiMaxiConfig& config;
};

} // namespace menu
