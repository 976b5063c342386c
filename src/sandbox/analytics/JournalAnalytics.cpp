/*
 * Translates the calls of three analytics interfaces into journal lines. Like calls get the same
 * word in each service, such as "event", "revenue" or "userProperty"; what tells them apart
 * becomes the name, and the rest becomes parameters. Most calls end in Write at once, while the
 * social service also finishes its start through Later.
 */
#include "sandbox/analytics/JournalAnalytics.h"

#include <fmt/format.h>

namespace sandbox {

using platform::EventParameters;

void JournalAppAnalytics::SetCollectionEnabled(bool enabled) {
    // Set before the write, so the choice holds even when Write throws.
    collects = enabled;
    Write("collection", enabled ? "on" : "off");
}

void JournalAppAnalytics::SetSessionTimeout(int seconds) {
    Write("sessionTimeout", std::to_string(seconds));
}

void JournalAppAnalytics::GrantConsent(const std::vector<Consent>& kinds) {
    // Each kind gets its own line, and an empty list writes nothing. Any kind other than AdStorage
    // is written as "analyticsStorage".
    for (const Consent kind : kinds)
        Write("consent", kind == Consent::AdStorage ? "adStorage" : "analyticsStorage");
}

void JournalAppAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
    Write("userProperty", name, {{"value", value}});
}

void JournalAppAnalytics::LogEvent(const std::string& name, const EventParameters& parameters) {
    // Only events obey the flag; properties, breadcrumbs and exceptions are still written with
    // collection off.
    if (collects) Write("event", name, parameters);
}

void JournalAppAnalytics::Log(const std::string& breadcrumb) {
    Write("breadcrumb", breadcrumb);
}

void JournalAppAnalytics::RecordException(const std::string& description) {
    Write("exception", description);
}

void JournalProgression::Initialize() {
    Write("start");
}

void JournalProgression::SetCustomDimension01(const std::string& value) {
    Write("userProperty", "dimension01", {{"value", value}});
}

void JournalProgression::NewDesignEvent(const std::string& name, const EventParameters& customFields) {
    Write("event", name, customFields);
}

void JournalProgression::NewBusinessEvent(const std::string& currency, int amount, const std::string& itemType,
                                          const std::string& itemId, const std::string& cartType) {
    Write("revenue", itemId,
          {{"currency", currency}, {"amount", int64_t(amount)}, {"itemType", itemType}, {"cartType", cartType}});
}

void JournalProgression::NewResourceEvent(Flow flow, const std::string& currency, int amount,
                                          const std::string& itemType, const std::string& itemId) {
    // Indexed by the number behind Flow, so the order must match the enum: 0 gives "resource", 1
    // "source" and 2 "sink". A larger value makes at() throw.
    constexpr std::array kCalls = {"resource", "source", "sink"};
    Write(kCalls.at(size_t(flow)), itemId,
          {{"currency", currency}, {"amount", int64_t(amount)}, {"itemType", itemType}});
}

void JournalProgression::NewProgressionEvent(Status status, const std::vector<std::string>& levels) {
    // Start is picked out below, so "fail" stands for whatever is neither Complete nor Start. The
    // levels {"world1", "level3"} give the name "world1:level3".
    const char* outcome = status == Status::Complete ? "complete" : "fail";
    Write("progression", fmt::format("{}", fmt::join(levels, ":")),
          {{"status", status == Status::Start ? "start" : outcome}});
}

void JournalSocialEvents::Initialize(std::function<void()> done) {
    // Written before the step is queued: if this throws, the service stays uninitialized and done
    // is not called.
    Write("start");
    Later([this, done] {
        // Set before done runs, so the callback already sees IsInitialized as true.
        isInitialized = true;
        done();
    });
}

void JournalSocialEvents::ActivateApp() {
    Write("activate");
}

void JournalSocialEvents::LogAppEvent(const std::string& name, const EventParameters& parameters) {
    Write("event", name, parameters);
}

void JournalSocialEvents::LogPurchase(double price, const std::string& currency, const EventParameters& parameters) {
    // A copy, because the caller's parameters are const. The price goes in last, and the currency
    // serves as the line's name.
    EventParameters all = parameters;
    all.emplace_back("price", price);
    Write("revenue", currency, all);
}

} // namespace sandbox
