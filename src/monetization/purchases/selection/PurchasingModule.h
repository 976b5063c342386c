#pragma once

#include <memory>
#include <string>

namespace monetization {

class LegacyStoreAdapter;

/// A store to sell through. Without an adapter nothing can be sold.
struct PurchasingModule {
    std::string storeName;
    std::shared_ptr<LegacyStoreAdapter> storeInstance;
};

} // namespace monetization
