#include "monetization/purchases/selection/PurchasingModuleSelection.h"

#include "foundation/config/BuildFacts.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/selection/CustomPurchasingModule.h"
#include "monetization/stores/StandardStore.h"
#include "monetization/stores/base/IABConfig.h"
#include "platform/Platform.h"

namespace monetization::PurchasingModuleSelection {
namespace {

constexpr const char* kDefaultStoreName = "GooglePlay";

/// Set while the module chosen last is the standard one.
RunState<std::optional<std::string>> standardStoreName;

/// Null when the standard module serves.
const char* ReasonForCustomModule(bool forceZarinpal) {
    const IABConfig& config = IABConfig::Load();
    if (config.m_isRuStore) return "IsRussia";
    if (CustomPurchasingModule::PrefersWebShop()) return "Is Xsolla";
    if (config.m_isAndroidZarinpal && forceZarinpal) return "The payment gateway is forced";
    if (!config.m_usePlatformIapSetting) return "UsePlatformIapSetting is off";
    return nullptr;
}

} // namespace

PurchasingModule GetPurchasingModule(bool forceZarinpal) {
    const char* reason = ReasonForCustomModule(forceZarinpal);
    BetterDebug::Log(std::string("purch=> ") + (reason ? reason : "Standard module"));
    if (!reason) return GetStandardModule();

    standardStoreName->reset();
    const auto module = CustomPurchasingModule::Instance();
    module->Configure();
    return {module->storeName, module->storeInstance};
}

PurchasingModule GetStandardModule() {
    *standardStoreName = Device().store ? Device().store->Name() : kDefaultStoreName;
    return {**standardStoreName, std::make_shared<StandardStore>()};
}

std::string StoreName() {
    const IABConfig& config = IABConfig::Load();
    if (config.m_isRuStore && !IsIPhone()) return "RuStore";
    if (config.m_usePlatformIapSetting) return standardStoreName->value_or(kDefaultStoreName);
    if (config.m_isBazaar) return "Bazaar";
    if (config.m_isMyket) return "Myket";
    if (config.m_isRuStore) return "RuStore";
    if (config.m_isAndroidZarinpal) return "Zarinpal";
    return config.m_isUDP ? "UDP" : "NA";
}

std::string GetIOsStore() {
    return IABConfig::Load().m_isIOSZarinpal ? "ZarinpalIOS" : "AppleAppStore";
}

} // namespace monetization::PurchasingModuleSelection
