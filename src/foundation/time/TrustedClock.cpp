#include "foundation/time/TrustedClock.h"

namespace foundation {
namespace {

/// More than the longest frame, in which the engine's time stands still.
constexpr double kJumpSeconds = 60;

struct ClockState {
    /// Server time minus the device's local time; only logged.
    TimeSpan _offset;
    TimeSpan _utcOffset;
    Observer<bool> isOnline;
    bool synchronising = false;
    /// The device's date at the engine's start, as it was when a server last told the time. Empty without its word.
    std::optional<DateTime> startWhenTold;
    bool initialized = false;
};
RunState<ClockState> clock;

/// It stays the same unless the device's date is changed, or the device sleeps.
DateTime EngineStart() {
    return Time::DeviceUtcNow().AddSeconds(-Time::RealNow());
}

} // namespace

DateTime TrustedClock::UtcNow() {
    return Time::DeviceUtcNow() + clock->_utcOffset;
}

DateTime TrustedClock::GetDateTimeFromEpochTime(int64_t unixSeconds) {
    return DateTime::FromUnixSeconds(double(unixSeconds));
}

Observer<bool>& TrustedClock::IsOnline() {
    return clock->isOnline;
}

void TrustedClock::SetOnlineState(bool isOnline, bool forceNotify) {
    if (!isOnline) clock->startWhenTold.reset();
    if (forceNotify || IsOnline().Value() != isOnline) IsOnline().SetValue(isOnline);
}

bool TrustedClock::IsSynchronising() {
    return clock->synchronising;
}

void TrustedClock::SetSynchronising(bool value) {
    clock->synchronising = value;
    if (value) clock->startWhenTold.reset();
}

bool TrustedClock::IsTrusted() {
    return clock->startWhenTold && !HasJumped();
}

bool TrustedClock::HasJumped() {
    return clock->startWhenTold && std::abs((EngineStart() - *clock->startWhenTold).TotalSeconds()) > kJumpSeconds;
}

bool TrustedClock::Initialized() {
    return clock->initialized;
}

void TrustedClock::SetInitialized(bool value) {
    clock->initialized = value;
}

void TrustedClock::SetServerTime(DateTime trustedUtc) {
    clock->_offset = trustedUtc - Time::DeviceLocalNow();
    clock->_utcOffset = trustedUtc - Time::DeviceUtcNow();
    BetterDebug::Log("TIME MANAGER Set server time: {}", trustedUtc.ToString());
    BetterDebug::Log("TIME MANAGER Offset: {}", clock->_offset.TotalMilliseconds());
    BetterDebug::Log("TIME MANAGER UTC Offset: {}", clock->_utcOffset.TotalMilliseconds());
    BetterDebug::Log("TIME MANAGER UTC Now: {}", UtcNow().ToString());
    clock->startWhenTold = EngineStart();
    SetOnlineState(true, true);
}

DateTime TrustedClock::EditUtcNow(int64_t milliseconds) {
    clock->_utcOffset = clock->_utcOffset + TimeSpan::FromMilliseconds(double(milliseconds));
    return UtcNow();
}

void TrustedClock::OverrideOffset(int64_t milliseconds) {
    clock->_offset = TimeSpan::FromMilliseconds(double(milliseconds));
}

} // namespace foundation
