#pragma once

#include "monetization/stores/base/LegacyStoreAdapter.h"
#include "platform/billing/SkuDetails.h"

namespace monetization {

/// What the two Iranian stores share: prices come as texts in rials, and a failed query for them is repeated a few
/// times.
class RialStoreAdapter : public LegacyStoreAdapter {
public:
    /// 0 for an empty text, and for one that holds the store's mark for "no price".
    double GetPriceValue(const std::string& priceText) const;

protected:
    explicit RialStoreAdapter(std::string_view noPriceMark) : noPriceMark(noPriceMark) {}

    void RetryRetrieval(const ProductDefinitions& definitions);
    void Deliver(const std::vector<platform::SkuDetails>& details);

private:
    std::string_view noPriceMark;
    int failedRetrievalCount = 0;
};

} // namespace monetization
