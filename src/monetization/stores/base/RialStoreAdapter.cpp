#include "monetization/stores/base/RialStoreAdapter.h"

#include "engine/core/Strings.h"
#include "monetization/stores/base/CurrencyUtils.h"

namespace monetization {
namespace {

constexpr int kMaxFailedRetrievals = 6;

} // namespace

double RialStoreAdapter::GetPriceValue(const std::string& priceText) const {
    return Contains(priceText, noPriceMark) ? 0 : CurrencyUtils::ParseCurrencyString(priceText).currencyValue;
}

void RialStoreAdapter::RetryRetrieval(const ProductDefinitions& definitions) {
    if (++failedRetrievalCount >= kMaxFailedRetrievals) {
        return LegacyOnSetupFailed(InitializationFailureReason::NoProductsAvailable);
    }
    LegacyRetrieveProducts(definitions);
}

void RialStoreAdapter::Deliver(const std::vector<SkuInfo>& skus) {
    std::vector<ProductDescription> products;
    for (const SkuInfo& sku : skus) {
        products.push_back(
            {sku.ProductId, {sku.Price, sku.Title, sku.Description, sku.PriceCurrencyCode, GetPriceValue(sku.Price)}});
    }
    LegacyOnProductsRetrieved(std::move(products));
}

} // namespace monetization
