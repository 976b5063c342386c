#include "monetization/purchases/selection/CustomPurchasingModule.h"

#include "foundation/logging/BetterDebug.h"
#include "monetization/BuildFacts.h"
#include "monetization/purchases/selection/IABConfig.h"
#include "monetization/purchases/selection/StoreUtility.h"
#include "monetization/stores/BazaarStoreAdapter.h"
#include "monetization/stores/MyketStore.h"
#include "monetization/stores/RuStoreStore.h"
#include "monetization/stores/XsollaStore.h"

namespace monetization {
namespace {

RunState<std::shared_ptr<CustomPurchasingModule>> moduleInstance;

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
    auto& module = *moduleInstance;
    if (module && module->appStorePlatform == store) return module;
    BetterDebug::Log("Quillmark.IAB custom stores, version 1");
    module = std::make_shared<CustomPurchasingModule>(store);
    return module;
}

AppStore CustomPurchasingModule::ResolveSelectedStore(const IABConfig& config) {
    if (PrefersWebShop()) return AppStore::Xsolla;
    if (config.isRuStore) return AppStore::RussiaStore;
    if (config.isBazaar) return AppStore::Bazaar;
    if (config.isMyket) return AppStore::Myket;
    if (config.isAndroidZarinpal || config.isIOSZarinpal) return AppStore::Zarinpal;
    throw std::logic_error("Bazaar, Myket Or Zarinpal should be selected when using CustomPurchasingModule");
}

bool CustomPurchasingModule::PrefersWebShop() {
    const auto settings = WebShopSettings::Load();
    return settings && settings->enabled && StoreUtility::IsRussianUser();
}

void CustomPurchasingModule::Configure() {
    if (!storeInstance) InstantiateRuntimeStore();
}

void CustomPurchasingModule::InstantiateRuntimeStore() {
    BetterDebug::Log("purch=> InstantiateRuntimeStore" + PlatformName());
    if (IsIPhone() && appStorePlatform != AppStore::Xsolla && appStorePlatform != AppStore::Zarinpal) {
        throw std::logic_error("Zarinpal should be selected on iOS when you use CustomPurchasingModule");
    }
    storeName = appStorePlatform == AppStore::RussiaStore ? RuStoreStore::STORE_NAME : EnumName(appStorePlatform);
    if (IsIPhone()) return;
    storeInstance = MakeAdapter(appStorePlatform);
    if (storeInstance) BetterDebug::Log("purch=>Instantiate" + storeName);
}

} // namespace monetization
