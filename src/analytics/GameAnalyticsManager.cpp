#include "analytics/GameAnalyticsManager.h"

#include "foundation/Prelude.h"
#include "platform/Platform.h"

namespace analytics::GameAnalyticsManager {

void NewResourceEvent(ResourceFlowType flow, const std::string& currency, int amount, const std::string& category,
                      const std::string& itemId) {
    if (flow < ResourceFlowType::Undefined || flow > ResourceFlowType::Sink) {
        throw std::out_of_range(fmt::format("source: {} is no resource flow", int(flow)));
    }
    // A failing service must not stop the grant or the payment that it is told of.
    RunGuarded({}, [&] {
        const auto service = Device().progressionAnalytics;
        if (service) service->NewResourceEvent(flow, currency, amount, category, itemId);
    });
}

} // namespace analytics::GameAnalyticsManager
