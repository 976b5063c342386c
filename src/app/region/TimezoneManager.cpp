/*
 * Derives a city from the device's zone name, or from the UTC offset when there is no name, and
 * compares it with the home names. InsideCountry goes through GetCity, so the offset no longer
 * counts once a zone is named.
 */
#include "app/region/TimezoneManager.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace app {
namespace {

constexpr const char* DefIr = "iran";
constexpr const char* DefInside = "tehran";
constexpr const char* DefCountry = "london";

// 3:30 hours are 12600 seconds; the summer value below, 4:30 hours, is 16200.
constexpr int kInsideStandardOffsetSeconds = (3 * 60 + 30) * 60;
constexpr int kInsideSummerOffsetSeconds = (4 * 60 + 30) * 60;

} // namespace

REGISTER_COMPONENT(TimezoneManager)

std::string TimezoneManager::GetCity() {
    const std::string_view zone = Device().device->timeZone;
    if (zone.empty()) return IsInsideTimezone() ? DefInside : DefCountry;
    const size_t slash = zone.rfind('/');
    // Only the part after the last slash counts: "Asia/Tehran" gives "tehran", while "Iran" has no
    // slash and gives "iran".
    const std::string city = ToLower(Trim(slash == std::string_view::npos ? zone : zone.substr(slash + 1)));
    return city.empty() ? DefCountry : city;
}

bool TimezoneManager::IsInsideTimezone() {
    const int offset = Device().device->utcOffsetSeconds;
    return offset == kInsideStandardOffsetSeconds || offset == kInsideSummerOffsetSeconds;
}

bool TimezoneManager::InsideCountry() {
    const std::string city = GetCity();
    return city == DefIr || city == DefInside;
}

} // namespace app
