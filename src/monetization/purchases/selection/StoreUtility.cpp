#include "monetization/purchases/selection/StoreUtility.h"

#include "engine/core/Strings.h"
#include "foundation/Prelude.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

#include <algorithm>

namespace monetization::StoreUtility {
namespace {

constexpr std::string_view RussianTimeZoneIds[] = {
    "Europe/Kaliningrad", "Europe/Moscow", "Europe/Kirov", "Europe/Volgograd", "Europe/Astrakhan", "Europe/Saratov",
    "Europe/Ulyanovsk", "Europe/Samara", "Asia/Yekaterinburg", "Asia/Omsk", "Asia/Novosibirsk", "Asia/Barnaul",
    "Asia/Tomsk", "Asia/Krasnoyarsk", "Asia/Irkutsk", "Asia/Chita", "Asia/Yakutsk", "Asia/Khandyga", "Asia/Vladivostok",
    "Asia/Ust-Nera", "Asia/Magadan", "Asia/Sakhalin", "Asia/Srednekolymsk", "Asia/Kamchatka", "Asia/Anadyr",
    // The same zones as Windows names them.
    "Kaliningrad Standard Time", "Russian Standard Time", "Russia Time Zone 3", "Astrakhan Standard Time",
    "Ekaterinburg Standard Time", "Omsk Standard Time", "N. Central Asia Standard Time", "North Asia Standard Time",
    "North Asia East Standard Time", "Altai Standard Time", "Transbaikal Standard Time", "Yakutsk Standard Time",
    "Vladivostok Standard Time", "Russia Time Zone 10", "Magadan Standard Time", "Sakhalin Standard Time",
    "Russia Time Zone 11", "Kamchatka Standard Time"};

void AddCountrySignal(std::vector<CountrySignal>& signals, std::string source, std::string_view value) {
    if (!Trim(value).empty()) signals.push_back({std::move(source), std::string(Trim(value))});
}

bool IsRussianTimeZone(std::string_view id) {
    return std::ranges::any_of(RussianTimeZoneIds, [id](std::string_view zone) { return EqualsIgnoreCase(zone, id); });
}

} // namespace

bool IsRussianUser() {
    for (const auto& signal : GetAndroidCountrySignals()) {
        if (!IsRussianCountryCode(signal.Value)) continue;
        BetterDebug::Log("[IAP] Russia detected from " + signal.Source + ": " + signal.Value);
        return true;
    }
    const std::string zone = GetCurrentTimeZoneId();
    if (IsRussianTimeZone(zone)) {
        BetterDebug::Log("[IAP] Russia detected from time zone: " + zone);
        return true;
    }
    BetterDebug::Log("[IAP] User is outside Russia; Xsolla will not be selected. Time zone: " +
                     (zone.empty() ? "unknown" : zone));
    return false;
}

bool IsRussianCountryCode(std::string_view countryCode) {
    return EqualsIgnoreCase(Trim(countryCode), "RU");
}

std::vector<CountrySignal> GetAndroidCountrySignals() {
    const platform::DeviceInfo& device = *Device().device;
    std::vector<CountrySignal> signals;
    AddCountrySignal(signals, "Android network country", device.networkCountry);
    AddCountrySignal(signals, "Android SIM country", device.simCountry);
    AddCountrySignal(signals, "Android locale", device.localeCountry);
    return signals;
}

std::string GetCurrentTimeZoneId() {
    return std::string(Trim(Device().device->timeZone));
}

} // namespace monetization::StoreUtility
