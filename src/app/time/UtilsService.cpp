#include "app/time/UtilsService.h"

#include "engine/Application.h"
#include "engine/core/Cancellation.h"
#include "engine/core/Strings.h"
#include "engine/net/HttpTask.h"
#include "foundation/Errors.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/DateTimeHelper.h"
#include "foundation/time/UtcInstant.h"
#include "platform/DateSource.h"
#include "platform/Http.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

#include <algorithm>

namespace app {
namespace {

constexpr const char* kDateHostSetting = "time.url";
constexpr const char* kHeaderPageSetting = "time.header_url";
constexpr const char* kWorldTimeHostSetting = "time.world_url";
constexpr const char* kTessalyHostSetting = "time.tessaly_url";
constexpr const char* kDatePath = "/api/wexalornandroid/getcurrentdate";
constexpr const char* kWorldTimePath = "/api/timezone/Etc/UTC";
constexpr const char* kTessalyDatePath = "/timezone.php?action=date&zone=en";
constexpr const char* kTessalyTimePath = "/timezone.php?action=time&zone=en";
constexpr float kNoTimeOut = 0;
constexpr std::array<std::string_view, 12> kMonths = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

DateTime FromUnixTime(double seconds) {
    const bool representable =
        seconds >= double(DateTime::Min().ToUnixSeconds()) && seconds <= double(DateTime::Max().ToUnixSeconds());
    if (!representable) throw FormatError("the time is out of range");
    return DateTimeHelper::ConvertTimestampToDateTime(seconds);
}

Task<std::optional<DateTime>> GetPlatformDate() {
    if (!Device().date) co_return std::nullopt;
    const Completion<std::optional<int64_t>> answer;
    Device().date->Fetch([answer](std::optional<int64_t> seconds) { answer.TrySet(seconds); });
    const std::optional<int64_t> seconds =
        (co_await WithTimeout(answer.Result(), UtilsService::TimeOut)).value_or(std::nullopt);
    if (!seconds) co_return std::nullopt;
    co_return FromUnixTime(double(*seconds));
}

/// Nothing when the host is not set, the request fails or its answer is no such record.
template <class Answer>
Task<std::optional<Answer>> Fetch(std::string hostSetting, std::string path, float timeoutSeconds) {
    const std::string host = Device().settings->Get(hostSetting);
    if (host.empty()) co_return std::nullopt;
    const platform::HttpResponse response = co_await SendHttp({.url = host + path, .timeoutSeconds = timeoutSeconds});
    if (!response.Succeeded()) co_return std::nullopt;
    try {
        co_return FromJsonText<Answer>(response.body);
    } catch (const JsonError&) {
        co_return std::nullopt;
    }
}

/// Nothing unless the six texts are the numbers of a real moment.
std::optional<DateTime> Combine(const TessalyTeamDateResult& date, const TessalyTeamTimeResult& time) {
    const auto number = [](const std::string& text) { return ParseInteger(text).value_or(-1); };
    return DateTime::Parse(fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", number(date.year), number(date.month),
                                       number(date.day), number(time.houre), number(time.minute), number(time.second)));
}

} // namespace

Task<std::optional<DateTime>> UtilsService::GetWexalDate() {
    const std::string host = Device().settings->Get(kDateHostSetting);
    if (host.empty()) co_return co_await GetPlatformDate();
    const platform::HttpResponse response = co_await SendHttp({.url = host + kDatePath, .timeoutSeconds = TimeOut});
    if (!response.Succeeded()) co_return std::nullopt;
    co_return ParseUnixTime(response.body);
}

Task<std::optional<DateTime>> UtilsService::GetUtcTimeFromGoogle() {
    const std::string page = Device().settings->Get(kHeaderPageSetting);
    if (page.empty()) co_return std::nullopt;
    const platform::HttpResponse response =
        co_await SendHttp({.method = platform::HttpMethod::Head, .url = page, .timeoutSeconds = TimeOut});
    if (!response.Succeeded()) {
        BetterDebug::LogError("Failed to fetch Google header: " + response.error);
        co_return std::nullopt;
    }
    const std::optional<DateTime> date = ParseHttpDate(response.Header("Date").value_or(""));
    if (!date) BetterDebug::LogError("Failed to parse 'Date' header from Google.");
    co_return date;
}

Task<std::optional<DateTime>> UtilsService::GetUtcTimeFromWorldTime() {
    const auto answer = co_await Fetch<GetServerTimeResponse>(kWorldTimeHostSetting, kWorldTimePath, TimeOut);
    const std::optional<DateTime> time = answer ? DateTime::Parse(answer->serverTime) : std::nullopt;
    if (!time) co_return std::nullopt;
    co_return UtcInstant(*time);
}

Task<std::optional<DateTime>> UtilsService::GetDateTimeTessaly() {
    const auto date = co_await Fetch<TessalyTeamDateDto>(kTessalyHostSetting, kTessalyDatePath, TimeOut);
    if (!date) co_return std::nullopt;
    const auto time = co_await Fetch<TessalyTeamTimeDto>(kTessalyHostSetting, kTessalyTimePath, kNoTimeOut);
    if (!time) co_return std::nullopt;
    co_return Combine(date->result, time->result);
}

Task<ServiceResponse<GetServerTimeResponse>> UtilsService::GetServerTime() const {
    return Typed<GetServerTimeResponse>(Get("getservertime"));
}

DateTime UtilsService::ParseUnixTime(std::string_view text) {
    const std::optional<double> seconds = ParseNumber(text);
    if (!seconds) throw FormatError("the answer is not a number");
    return FromUnixTime(*seconds);
}

std::optional<DateTime> UtilsService::ParseHttpDate(std::string_view text) {
    enum Word { Weekday, Day, Month, Year, TimeOfDay, Zone, Count };
    const std::vector<std::string_view> words = Split(text, " ,");
    if (words.size() != Count || words[Zone] != "GMT") return std::nullopt;
    const auto month = std::ranges::find(kMonths, words[Month]);
    if (month == kMonths.end()) return std::nullopt;
    return DateTime::Parse(
        fmt::format("{}-{:02}-{:0>2}T{}Z", words[Year], month - kMonths.begin() + 1, words[Day], words[TimeOfDay]));
}

} // namespace app
