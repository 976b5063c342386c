/*
 * Abstract interface for starting a social network's event service and sending it events and
 * purchases.
 */
#pragma once

#include <functional>
#include <string>

#include "platform/analytics/EventParameters.h"

namespace platform {

/// The social network's app-events service.
class SocialAppEvents {
public:
    virtual ~SocialAppEvents() = default;

    virtual bool IsInitialized() const = 0;
    // The callback has no argument, so it cannot carry a failure; IsInitialized tells the state.
    virtual void Initialize(std::function<void()> done) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& name, const EventParameters& parameters) = 0;
    virtual void LogPurchase(double price, const std::string& currency, const EventParameters& parameters) = 0;
};

} // namespace platform
