#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"

namespace monetization {

/// What the two Iranian stores share: prices come as texts in rials, a failed query for them is repeated a few
/// times, and the product list is merged with the purchases that the player still owns.
class RialStoreAdapter : public LegacyStoreAdapter {
public:
    /// 0 for an empty text, and for one that holds the store's mark for "no price".
    double GetPriceValue(const std::string& priceText) const;

protected:
    struct OwnedPurchase {
        std::string productId;
        std::string receipt;
        std::string transactionId;
    };

    static constexpr const char* kCurrencyCode = "IRR";

    explicit RialStoreAdapter(std::string_view noPriceMark) : noPriceMark(noPriceMark) {}

    void RetryRetrieval(const ProductDefinitions& definitions);
    /// Describes each SKU once, and attaches the purchases to the descriptions.
    void Merge(const std::vector<OwnedPurchase>& purchases);

    template <class Details>
    void SetSkus(const std::vector<Details>& details) {
        skus.emplace();
        for (const auto& detail : details) {
            skus->push_back(
                {detail.title, detail.price, detail.type, detail.description, detail.productId, kCurrencyCode});
        }
    }
    template <class Info>
    static std::vector<OwnedPurchase> ToOwned(const std::vector<Info>& purchases) {
        std::vector<OwnedPurchase> owned;
        for (const auto& purchase : purchases) {
            owned.push_back({purchase.productId, purchase.receipt, purchase.transactionId});
        }
        return owned;
    }

    /// Nothing until the store has answered with product details.
    std::optional<std::vector<SkuInfo>> skus;
    std::vector<ProductDescription> products;

private:
    ProductDescription& DescriptionOf(const SkuInfo& sku);

    std::string_view noPriceMark;
    int failedRetrievalCount = 0;
};

} // namespace monetization
