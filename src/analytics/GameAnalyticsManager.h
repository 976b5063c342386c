#pragma once

#include "platform/analytics/ProgressionAnalytics.h"

/// Hands resource events to the progression-analytics service.
namespace analytics::GameAnalyticsManager {

using ResourceFlowType = platform::ProgressionAnalytics::Flow;

/// Throws `std::out_of_range` for a flow that is none of the three.
void NewResourceEvent(ResourceFlowType flow, const std::string& currency, int amount, const std::string& category,
                      const std::string& itemId);

} // namespace analytics::GameAnalyticsManager
