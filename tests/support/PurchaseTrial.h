#pragma once

#include "data/enums/CurrencyType.h"
#include "engine/core/Random.h"
#include "support/Harness.h"
#include "support/RefusedWrites.h"
#include "support/TempFolder.h"

#include <map>
#include <set>

namespace data {
class IPlayProfile;
}

namespace monetization {
class IAPManager;
}

namespace sandbox {
class Till;
}

namespace support {

/// Buys at random in a store whose answers are late, lost, repeated or failures, while the disk is full now and then
/// and the game is killed in any frame. It throws unless every purchase ends and all that was paid for is granted once.
/// The player may have several devices, of which one is on at a time. They share his accounts at the store and in a
/// cloud that fails now and then, and must all end with everything.
class PurchaseTrial {
public:
    PurchaseTrial(Harness& game, std::string store, uint64_t seed, int deviceCount = 1);

    void Play(int moves);

private:
    using Holdings = std::map<std::string, int64_t>;

    void Launch();
    void SignIn();
    void BreakCloud();
    void MendCloud();
    void KillAndStartOn(size_t nextDevice);
    void Move();
    void Buy(const std::string& sku);
    void FillOrFreeDisk();
    void EndFaults();
    void ClaimWhatTheStoreForgot();
    void Check() const;
    Holdings Paid() const;
    Holdings Held() const;
    sandbox::Till& Till() const;

    Harness& game;
    const std::string storeName;
    engine::Rng random;
    std::shared_ptr<monetization::IAPManager> store;
    std::shared_ptr<data::IPlayProfile> cloud;
    std::unique_ptr<RefusedWrites> fullDisk;
    /// What the disk of each device held when it was last on.
    std::vector<std::unique_ptr<TempFolder>> disks;
    size_t device = 0;
    bool areFaultsOver = false;
    Holdings heldAtFirst;
    /// Products whose purchase has begun in this run of the game, and not ended.
    std::set<std::string> openPurchases;
};

} // namespace support
