#pragma once

#include "data/enums/CurrencyType.h"
#include "engine/core/Random.h"
#include "support/Harness.h"
#include "support/RefusedWrites.h"

#include <map>

namespace monetization {
class IAPManager;
}

namespace sandbox {
class Till;
}

namespace support {

/// Buys at random in a store whose answers are late, lost, repeated or failures, while the disk is full now and then
/// and the game is killed in any frame. It throws unless every purchase ends and all that was paid for is granted once.
class PurchaseTrial {
public:
    PurchaseTrial(Harness& game, std::string store, uint64_t seed);

    void Play(int moves);

private:
    using Holdings = std::map<std::string, int64_t>;

    void Launch();
    void Kill();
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
    std::unique_ptr<RefusedWrites> fullDisk;
    Holdings heldAtFirst;
    /// Purchases of this run of the game that have not ended.
    int openPurchases = 0;
};

} // namespace support
