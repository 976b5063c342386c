/*
 * Turns the event list stored in the preferences into the set of events running now. Reload waits
 * for the trusted clock, reads and parses the list, and hands it to Accept, which filters by
 * build, time window and type. The result stays fixed until the next Accept, so an event that ends
 * in the meantime still counts as active until then.
 */
#include "data/liveops/SpecialEvents.h"

#include "data/liveops/LiveOpsCampaignService.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/config/BuildNumber.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TrustedClock.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

#include <algorithm>

namespace data {

namespace {

constexpr double kClockTimeoutSeconds = 10;

Task<> ClockOnline() {
    co_await Until([] { return TrustedClock::IsOnline().Value(); });
}

// Text that fails to parse yields a default ActiveEvents instead of an error; other exceptions
// pass through.
ActiveEvents ReadStoredEvents() {
    try {
        return FromJsonText<ActiveEvents>(Device().preferences->GetString(kActiveEventsPreference));
    } catch (const JsonError&) {
        return {};
    }
}

// The HalloweenDev type runs only where debug logging is on. IsDefined turns away numbers that
// match no known event type.
bool MayRun(EventType type) {
    if (type == EventType::HalloweenDev) return BetterDebug::CanLog();
    return type != EventType::None && IsDefined(type);
}

} // namespace

Task<> SpecialEvents::Reload() {
    if (!co_await WithTimeout(ClockOnline(), kClockTimeoutSeconds)) {
        BetterDebug::LogWarning("[LiveOps] Event initialization timed out while waiting for TimeManager.");
        // The earlier events stay in force after a timeout, and also when the stored data has no
        // list.
        co_return;
    }
    const ActiveEvents stored = ReadStoredEvents();
    if (!stored.events) co_return;
    // A version that cannot be parsed counts as build 0, so events that ask for a higher build are
    // left out.
    Accept(*stored.events, TrustedClock::UtcNow(), BuildNumber::TryParseFromVersion(AppVersion()).value_or(0));
}

void SpecialEvents::Accept(const std::vector<std::optional<EventDto>>& events, DateTime now, int64_t buildNumber) {
    currentActiveEvents.clear();
    _eventType = EventType::None;
    for (const auto& event : events) {
        if (!event || buildNumber < event->BundleVersion) continue;
        // Both ends of the window are inclusive.
        if (now < event->StartTime || now > event->EndTime) continue;
        _eventType = MayRun(event->EventType) ? event->EventType : EventType::None;
        if (_eventType != EventType::None) currentActiveEvents.push_back(*event);
    }
}

// Goes through IsSameLegacyEvent, not plain equality, so the campaign service decides which types
// count as the same event.
bool SpecialEvents::IsActive(EventType type) const {
    return std::ranges::any_of(currentActiveEvents, [type](const EventDto& event) {
        return LiveOpsCampaignService::IsSameLegacyEvent(event.EventType, type);
    });
}

} // namespace data
