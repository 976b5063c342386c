#pragma once

#include "foundation/scene/LastingManager.h"
#include "platform/analytics/Attribution.h"

namespace analytics {

ENUM(StoreKitVersion, SK1 = 0, SK2 = 1)

/// Starts the attribution service with its purchase connector, and turns the service's answers into analytics events.
/// Its developer key is the setting "attribution.devKey".
class AppsFlyerRoi360Bootstrap : public LastingManager<AppsFlyerRoi360Bootstrap> {
public:
    void Initialize();

    void OnCreated() override;

private:
    void OnAppsFlyerStartResponse(const platform::Attribution::Response& response);

    std::string iosAppId;
    bool getConversionData = true;
    bool useSandbox = true;
    StoreKitVersion storeKitVersion = StoreKitVersion::SK1;
    FIELDS(iosAppId, getConversionData, useSandbox, storeKitVersion)

    bool _initialized = false;
    bool hasStartResponse = false;
};

} // namespace analytics
