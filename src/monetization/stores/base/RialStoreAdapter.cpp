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

void RialStoreAdapter::Merge(const std::vector<OwnedPurchase>& purchases) {
    for (const SkuInfo& sku : *skus) {
        ProductDescription& product = DescriptionOf(sku);
        const auto owned = std::ranges::find(purchases, sku.ProductId, &OwnedPurchase::productId);
        if (owned == purchases.end()) continue;
        product.receipt = owned->receipt;
        product.transactionId = owned->transactionId;
    }
}

ProductDescription& RialStoreAdapter::DescriptionOf(const SkuInfo& sku) {
    const auto known = std::ranges::find(products, sku.ProductId, &ProductDescription::storeSpecificId);
    if (known != products.end()) return *known;
    products.push_back(
        {sku.ProductId, {sku.Price, sku.Title, sku.Description, kCurrencyCode, GetPriceValue(sku.Price)}});
    return products.back();
}

} // namespace monetization
