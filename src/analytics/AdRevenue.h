#pragma once

#include "foundation/Prelude.h"

namespace analytics {

/// One paid impression.
struct AdPaidInfo {
    double Revenue = 0;
    std::string NetworkName;
    std::string AdUnitIdentifier;
    std::string AdFormat;
    std::string AdPlatform;
    std::string Currency;
    std::string PlacementId;
};

/// Where the ad networks report what an impression paid.
struct AdRevenue {
    static inline Event<const AdPaidInfo&> OnAdPaid;
    static void DisposeOnAdPaid() { OnAdPaid.Clear(); }
};

} // namespace analytics
