#include "monetization/purchases/IosIAPManager.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/design/shop/SkuResource.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/PlatformIapStoreManager.h"
#include "monetization/purchases/StoreController.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"
#include "platform/Platform.h"
#include "platform/billing/StoreBilling.h"

#include <fmt/format.h>

namespace monetization {
namespace {

class IosPlatformIapStoreManager : public PlatformIapStoreManager {
protected:
    PurchasingModule ChooseModule() const override { return PurchasingModuleSelection::GetStandardModule(); }

    void LogRegisteredProducts(const std::vector<std::string>& ids) const override {
        for (const std::string& id : ids)
            BetterDebug::Log("[IAP] Registered product definition: " + id);
    }

    void LogListedProducts(const std::vector<std::string>& ids) const override {
        BetterDebug::Log("{}\n", fmt::join(ids, "\n"));
    }
};

} // namespace

std::shared_ptr<PlatformIapStoreManager> IosIAPManager::MakeStoreManager() const {
    return std::make_shared<IosPlatformIapStoreManager>();
}

std::optional<AppStoreProduct> IosIAPManager::GetProduct(const std::string& sku) const {
    const Ref<AppData> appData = AppData::Instance();
    const std::string translated = appData && appData->skuResources ? appData->skuResources->GetSkuByID(sku) : "";
    return TryGetProduct(translated.empty() ? sku : translated);
}

void IosIAPManager::RestoreTransactions() {
    if (!PlatformIapStoreManager::GetStoreController()) return;
    Device().store->RestoreTransactions([](bool succeeded, const std::string& message) {
        BetterDebug::Log("ios sub fetched Result {} MSG -> {}", succeeded, message);
        const Ref<StoreController> controller = PlatformIapStoreManager::GetStoreController();
        if (succeeded && controller) controller->FetchPurchases();
    });
}

void IosIAPManager::OnProductsStored(const std::vector<AppStoreProduct>& products) const {
    for (const AppStoreProduct& product : products) {
        BetterDebug::Log("==================\nProduct ID: {}\nProduct Title: {}\nProduct Description: {}\n"
                         "Product Price: {}\nProduct CurrencyCode: {}\nProduct currencySymbol: {}\n"
                         "==================",
                         product.Identifier, product.Title, product.Description, product.Price, product.CurrencyCode,
                         product.CurrencySymbol);
    }
}

void IosIAPManager::SetPurchaseInFlight(bool inFlight) {
    if (const auto navigation = app::NavigationManager::Instance()) {
        navigation->ShowLoading(inFlight, app::ELoadingType::Purchase);
    }
}

} // namespace monetization
