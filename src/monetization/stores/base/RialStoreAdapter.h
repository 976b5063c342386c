#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"

namespace monetization {

/// What the two Iranian stores share: prices come as texts in rials, and a failed query for them is repeated a few
/// times.
class RialStoreAdapter : public LegacyStoreAdapter {
public:
    /// 0 for an empty text, and for one that holds the store's mark for "no price".
    double GetPriceValue(const std::string& priceText) const;

protected:
    static constexpr const char* kCurrencyCode = "IRR";

    explicit RialStoreAdapter(std::string_view noPriceMark) : noPriceMark(noPriceMark) {}

    void RetryRetrieval(const ProductDefinitions& definitions);
    void Deliver(const std::vector<SkuInfo>& skus);

    template <class Details>
    static std::vector<SkuInfo> ToSkus(const std::vector<Details>& details) {
        std::vector<SkuInfo> skus;
        for (const auto& detail : details) {
            skus.push_back(
                {detail.title, detail.price, detail.type, detail.description, detail.productId, kCurrencyCode});
        }
        return skus;
    }

private:
    std::string_view noPriceMark;
    int failedRetrievalCount = 0;
};

} // namespace monetization
