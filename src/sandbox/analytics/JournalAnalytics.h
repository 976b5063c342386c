/*
 * Declares three analytics services that write to the journal instead of a network. Each joins a
 * platform interface to Journal and inherits its constructor, so it is built from the files and a
 * service name. Their own state is at most one flag, held in memory only.
 */
#pragma once

#include "platform/analytics/AppAnalytics.h"
#include "platform/analytics/ProgressionAnalytics.h"
#include "platform/analytics/SocialAppEvents.h"
#include "sandbox/analytics/Journal.h"

namespace sandbox {

/// The app-analytics service and its crash reporter. With collection off it keeps no events.
class JournalAppAnalytics : public platform::AppAnalytics, public platform::CrashReporter, public Journal {
public:
    using Journal::Journal;

    void SetCollectionEnabled(bool enabled) override;
    void SetSessionTimeout(int seconds) override;
    void GrantConsent(const std::vector<Consent>& kinds) override;
    void SetUserProperty(const std::string& name, const std::string& value) override;
    // With collection off this returns before Write, so it does not throw even while `failing`.
    void LogEvent(const std::string& name, const platform::EventParameters& parameters) override;
    void Log(const std::string& breadcrumb) override;
    void RecordException(const std::string& description) override;

private:
    // True at first, so events are kept until SetCollectionEnabled says otherwise. A new object
    // starts collecting again.
    bool collects = true;
};

// Progression, purchases and resources, written without any state: Initialize leaves a line but is
// not required by the other calls.
class JournalProgression : public platform::ProgressionAnalytics, public Journal {
public:
    using Journal::Journal;

    void Initialize() override;
    void SetCustomDimension01(const std::string& value) override;
    void NewDesignEvent(const std::string& name, const platform::EventParameters& customFields) override;
    void NewBusinessEvent(const std::string& currency, int amount, const std::string& itemType,
                          const std::string& itemId, const std::string& cartType) override;
    // The flow chooses the call word of the line, and the item id becomes its name.
    void NewResourceEvent(Flow flow, const std::string& currency, int amount, const std::string& itemType,
                          const std::string& itemId) override;
    // Joins the levels with colons into one name and keeps the status as a parameter.
    void NewProgressionEvent(Status status, const std::vector<std::string>& levels) override;
};

// Social events. The other calls do not check whether Initialize has finished.
class JournalSocialEvents : public platform::SocialAppEvents, public Journal {
public:
    using Journal::Journal;

    bool IsInitialized() const override { return isInitialized; }
    void Initialize(std::function<void()> done) override;
    void ActivateApp() override;
    void LogAppEvent(const std::string& name, const platform::EventParameters& parameters) override;
    void LogPurchase(double price, const std::string& currency, const platform::EventParameters& parameters) override;

private:
    // Turns true in the step queued by Initialize, not in the call itself, and is never set back.
    bool isInitialized = false;
};

} // namespace sandbox
