/*
 * Abstract interface for reporting design, business, resource and progression events, each kind
 * through its own call with its own fields.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/analytics/EventParameters.h"

namespace platform {

/// The analytics service that follows players' progress and their currencies.
class ProgressionAnalytics {
public:
    // Starts at 1, so a zeroed value is not a valid status; in Flow, zero is the named value
    // Undefined.
    enum class Status { Start = 1, Complete = 2, Fail = 3 };
    enum class Flow { Undefined = 0, Source = 1, Sink = 2 };

    virtual ~ProgressionAnalytics() = default;

    virtual void Initialize() = 0;
    virtual void SetCustomDimension01(const std::string& value) = 0;
    virtual void NewDesignEvent(const std::string& name, const EventParameters& customFields) = 0;
    virtual void NewBusinessEvent(const std::string& currency, int amount, const std::string& itemType,
                                  const std::string& itemId, const std::string& cartType) = 0;
    // The amount is a whole number, and the direction is told by the flow.
    virtual void NewResourceEvent(Flow flow, const std::string& currency, int amount, const std::string& itemType,
                                  const std::string& itemId) = 0;
    virtual void NewProgressionEvent(Status status, const std::vector<std::string>& levels) = 0;
};

} // namespace platform
