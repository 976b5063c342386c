#include "foundation/time/TrustedClock.h"

namespace foundation {
namespace {

struct ClockState {
    /// Server time minus the device's local time; only logged.
    TimeSpan _offset;
    TimeSpan _utcOffset;
    Observer<bool> isOnline;
    bool synchronising = false;
    bool initialized = false;
};
RunState<ClockState> clock;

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
    if (forceNotify || IsOnline().Value() != isOnline) IsOnline().SetValue(isOnline);
}

bool TrustedClock::IsSynchronising() {
    return clock->synchronising;
}

void TrustedClock::SetSynchronising(bool value) {
    clock->synchronising = value;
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
    BetterDebug::Log(fmt::format("TIME MANAGER Set server time: {}", trustedUtc.ToString()));
    BetterDebug::Log(fmt::format("TIME MANAGER Offset: {}", clock->_offset.TotalMilliseconds()));
    BetterDebug::Log(fmt::format("TIME MANAGER UTC Offset: {}", clock->_utcOffset.TotalMilliseconds()));
    BetterDebug::Log(fmt::format("TIME MANAGER UTC Now: {}", UtcNow().ToString()));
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
