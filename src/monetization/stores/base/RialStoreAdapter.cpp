/*
 * Turns the store's product records into the descriptions that the base adapter takes, reading
 * each price text as a number.
 */
#include "monetization/stores/base/RialStoreAdapter.h"

#include "engine/core/Strings.h"
#include "monetization/stores/base/CurrencyUtils.h"

namespace monetization {
namespace {

constexpr int kMaxFailedRetrievals = 6;

SkuInfo InfoOf(const platform::SkuDetails& details) {
    return {details.title, details.price, details.type, details.description, details.productId, "IRR"};
}

} // namespace

double RialStoreAdapter::GetPriceValue(const std::string& priceText) const {
    // The mark is looked for first, so such a text does not reach the parser.
    return Contains(priceText, noPriceMark) ? 0 : CurrencyUtils::ParseCurrencyString(priceText).currencyValue;
}

void RialStoreAdapter::RetryRetrieval(const ProductDefinitions& definitions) {
    // With a limit of 6, the first five failures repeat the query and the sixth reports that there
    // are no products.
    if (++failedRetrievalCount >= kMaxFailedRetrievals) {
        return LegacyOnSetupFailed(InitializationFailureReason::NoProductsAvailable);
    }
    LegacyRetrieveProducts(definitions);
}

void RialStoreAdapter::Deliver(const std::vector<platform::SkuDetails>& details) {
    std::vector<ProductDescription> products;
    for (const platform::SkuDetails& detail : details) {
        const SkuInfo sku = InfoOf(detail);
        // The type is not passed on, so each product keeps the default, Consumable.
        products.push_back(
            {sku.ProductId, {sku.Price, sku.Title, sku.Description, sku.PriceCurrencyCode, GetPriceValue(sku.Price)}});
    }
    LegacyOnProductsRetrieved(std::move(products));
}

} // namespace monetization
