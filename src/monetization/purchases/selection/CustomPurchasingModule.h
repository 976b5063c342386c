#pragma once

#include "foundation/Prelude.h"
#include "monetization/purchases/selection/PurchasingModule.h"

namespace monetization {

struct IABConfig;

ENUM(AppStore, Bazaar = 0, Myket = 1, Zarinpal = 2, Xsolla = 3, RussiaStore = 4)

/// Picks among the stores that are not the platform's own, and makes that store's adapter once.
class CustomPurchasingModule : public PurchasingModule {
public:
    explicit CustomPurchasingModule(AppStore store) : m_AppStorePlatform(store) {}

    /// The same module for as long as the same store is resolved.
    static std::shared_ptr<CustomPurchasingModule> Instance();
    /// Throws when the configuration names no such store.
    static AppStore ResolveSelectedStore(const IABConfig& config);
    /// The web shop is switched on and the player is in Russia.
    static bool PrefersWebShop();

    /// Makes the adapter unless there is one. Throws when the store does not exist on this platform.
    void Configure();
    /// The same, in place of any earlier adapter.
    void InstantiateStore() { InstantiateRuntimeStore(); }

private:
    void InstantiateRuntimeStore();

    AppStore m_AppStorePlatform;
};

} // namespace monetization
