/*
 * Resolves which alternative store applies and builds its adapter. Instance reads the
 * configuration on each call and returns a module that has only its store set. Configure must then
 * run to fill in the name and, off iPhone, the adapter. The chosen module lives in run-wide state,
 * so callers share its adapter until another store is resolved.
 */
#include "monetization/purchases/selection/CustomPurchasingModule.h"

#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/selection/StoreUtility.h"
#include "monetization/stores/BazaarStoreAdapter.h"
#include "monetization/stores/MyketStore.h"
#include "monetization/stores/RuStoreStore.h"
#include "monetization/stores/XsollaStore.h"
#include "monetization/stores/base/IABConfig.h"

namespace monetization {
namespace {

RunState<std::shared_ptr<CustomPurchasingModule>> ModuleInstance;

std::shared_ptr<LegacyStoreAdapter> MakeAdapter(AppStore store) {
    switch (store) {
    case AppStore::Bazaar:
        return std::make_shared<BazaarStoreAdapter>();
    case AppStore::Myket:
        return std::make_shared<MyketStore>();
    case AppStore::Xsolla:
        return std::make_shared<XsollaStore>();
    case AppStore::RussiaStore:
        return std::make_shared<RuStoreStore>();
    case AppStore::Zarinpal:
        return nullptr;
    }
    throw std::logic_error("Zarinpal should be selected on Android when you use CustomPurchasingModule");
}

} // namespace

std::shared_ptr<CustomPurchasingModule> CustomPurchasingModule::Instance() {
    const AppStore store = ResolveSelectedStore(IABConfig::Load());
    auto& module = *ModuleInstance;
    // A different result replaces the shared module; callers that still hold the old one keep it
    // alive.
    if (module && module->m_AppStorePlatform == store) return module;
    BetterDebug::Log("Quillmark.IAB custom stores, version 1");
    module = std::make_shared<CustomPurchasingModule>(store);
    return module;
}

AppStore CustomPurchasingModule::ResolveSelectedStore(const IABConfig& config) {
    // The order decides when several flags are set: with both m_isRuStore and m_isBazaar on,
    // RuStore wins. The web shop comes before them all.
    if (PrefersWebShop()) return AppStore::Xsolla;
    if (config.m_isRuStore) return AppStore::RussiaStore;
    if (config.m_isBazaar) return AppStore::Bazaar;
    if (config.m_isMyket) return AppStore::Myket;
    if (config.m_isAndroidZarinpal || config.m_isIOSZarinpal) return AppStore::Zarinpal;
    throw std::logic_error("Bazaar, Myket Or Zarinpal should be selected when using CustomPurchasingModule");
}

bool CustomPurchasingModule::PrefersWebShop() {
    const auto settings = WebShopSettings::Load();
    // Settings may be absent, so they are tested first; the player's region is looked up only once
    // the shop is enabled and filled in.
    return settings && settings->enabled && settings->IsFilledIn() && StoreUtility::IsRussianUser();
}

void CustomPurchasingModule::Configure() {
    // Where no adapter results, as for Zarinpal, a later call runs the whole step again.
    if (!storeInstance) InstantiateRuntimeStore();
}

void CustomPurchasingModule::InstantiateRuntimeStore() {
    BetterDebug::Log("purch=> InstantiateRuntimeStore" + PlatformName());
    if (IsIPhone() && m_AppStorePlatform != AppStore::Xsolla && m_AppStorePlatform != AppStore::Zarinpal) {
        throw std::logic_error("Zarinpal should be selected on iOS when you use CustomPurchasingModule");
    }
    storeName = m_AppStorePlatform == AppStore::RussiaStore ? RuStoreStore::STORE_NAME : EnumName(m_AppStorePlatform);
    // On iPhone the module gets a name but no adapter, so storeInstance stays as it was.
    if (IsIPhone()) return;
    storeInstance = MakeAdapter(m_AppStorePlatform);
    if (storeInstance) BetterDebug::Log("purch=>Instantiate" + storeName);
}

} // namespace monetization
