/*
 * Abstract interfaces for reporting usage and crashes, with event details passed as ordered name
 * and value pairs.
 */
#pragma once

#include <string>

#include "platform/analytics/EventParameters.h"

namespace platform {

/// The app-analytics service.
class AppAnalytics {
public:
    enum class Consent { AnalyticsStorage, AdStorage };

    // Virtual, so that an implementation can be destroyed through a pointer to this interface.
    virtual ~AppAnalytics() = default;

    virtual void SetCollectionEnabled(bool enabled) = 0;
    virtual void SetSessionTimeout(int seconds) = 0;
    // Names only the kinds to grant; the interface has no call that withdraws one.
    virtual void GrantConsent(const std::vector<Consent>& kinds) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void LogEvent(const std::string& name, const EventParameters& parameters) = 0;
};

/// The crash reporter that comes with the app-analytics service.
class CrashReporter {
public:
    virtual ~CrashReporter() = default;

    virtual void Log(const std::string& breadcrumb) = 0;
    virtual void RecordException(const std::string& description) = 0;
};

} // namespace platform
