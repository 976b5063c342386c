#pragma once

#include "app/time/TimeRecords.h"
#include "foundation/backend/APIService.h"

namespace app {

/// The ways to learn the date from outside the device; the clock uses the first two. Each gives nothing when its
/// source failed, and sends nothing when its address is not set.
class UtilsService : public APIService<UtilsService> {
public:
    /// Seconds that each source is given.
    static constexpr float TimeOut = 5;

    /// UTC from the makers' date endpoint at the setting "time.url"; without that setting, from the platform's date
    /// source. Throws when the answer is not a time.
    static Task<std::optional<DateTime>> GetWexalDate();
    /// UTC from the "Date" header of the web page at the setting "time.header_url".
    static Task<std::optional<DateTime>> GetUtcTimeFromGoogle();
    /// UTC from the world-time service at the setting "time.world_url".
    static Task<std::optional<DateTime>> GetUtcTimeFromWorldTime();
    /// The wall-clock time, with no zone, of the time-of-day service at the setting "time.tessaly_url".
    static Task<std::optional<DateTime>> GetDateTimeTessaly();
    /// The backend's time, as the text that it sends.
    Task<ServiceResponse<GetServerTimeResponse>> GetServerTime() const;

    /// Seconds since 1970, as a plain number. Throws `FormatError` for anything else, and for a time out of range.
    static DateTime ParseUnixTime(std::string_view text);
    /// As in "Mon, 10 Jun 2024 06:13:20 GMT".
    static std::optional<DateTime> ParseHttpDate(std::string_view text);

private:
    std::string ServiceName() const override { return "utils"; }
};

} // namespace app
