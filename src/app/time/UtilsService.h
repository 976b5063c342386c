#pragma once

#include "foundation/Prelude.h"

/// The ways to learn the date from outside the device. Each gives UTC, or nothing when its source failed.
namespace app::UtilsService {

/// Seconds that each source is given.
constexpr float TimeOut = 5;

/// The makers' date endpoint at the setting "time.url"; without that setting, the platform's date source.
/// Throws when the answer is not a time.
Task<std::optional<DateTime>> GetWexalDate();
/// The "Date" header of the web page at the setting "time.header_url"; nothing without that setting.
Task<std::optional<DateTime>> GetUtcTimeFromGoogle();

/// Seconds since 1970, as a plain number. Throws `FormatError` for anything else, and for a time out of range.
DateTime ParseUnixTime(std::string_view text);
/// As in "Mon, 10 Jun 2024 06:13:20 GMT".
std::optional<DateTime> ParseHttpDate(std::string_view text);

} // namespace app::UtilsService
