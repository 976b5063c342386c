/*
 * Computes with dates as a count of ticks from the start of year 1, plus a kind that says how the
 * clock time is meant. Calendar fields come from std::chrono by way of the Unix epoch. Parse feeds
 * text through DateScanner, which works on after a fault and is judged once at the end. ToUtc and
 * ToLocal move between kinds with Time::LocalOffset.
 */
#include "engine/core/DateTime.h"

#include "engine/core/Strings.h"
#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <fmt/core.h>

namespace engine {

namespace {
// Stays below 2^62, about 4.61e18, so ToBinary has the top two bits free for the kind.
constexpr int64_t kMaxTicks = 3'155'378'975'999'999'999;
constexpr int64_t kUnixEpochDays = 719'162;
constexpr int64_t kUnixEpochTicks = kUnixEpochDays * TimeSpan::kTicksPerDay;
constexpr int kKindShift = 62;
constexpr int kFractionDigits = 7;

TimeSpan Scaled(double amount, int64_t ticksPerUnit) {
    // Just inside the int64_t range of about 9.22e18, so that llround can take the clamped value.
    constexpr double kLimit = 9e18;
    if (std::isnan(amount)) return {};
    return {std::llround(std::clamp(amount * double(ticksPerUnit), -kLimit, kLimit))};
}

std::chrono::year_month_day CalendarDay(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::kTicksPerDay - kUnixEpochDays));
}

/// Takes pieces off the front of a date text.
class DateScanner {
public:
    explicit DateScanner(std::string_view text) : rest(Trim(text)) {}

    bool Skip(char mark) {
        if (!rest.starts_with(mark)) return false;
        rest.remove_prefix(1);
        return true;
    }
    // Reads exactly that many digits. A fault sets the flag and still gives a value in range, so
    // callers can go on computing: with 1 to 12, "13" gives 1, and "1x" gives 10 with the x left
    // in place.
    int Number(int digits, int min, int max) {
        int value = 0;
        for (int i = 0; i < digits; ++i)
            value = value * 10 + (AtDigit() ? TakeDigit() : Fail());
        return value >= min && value <= max ? value : min + Fail();
    }
    int NumberAfter(char mark, int min, int max) { return Skip(mark) ? Number(2, min, max) : min + Fail(); }
    int64_t FractionTicks() {
        int64_t ticks = 0;
        // The first digit is worth a tenth of a second: "25" gives 2,000,000 + 500,000 ticks.
        // Digits past the seventh are taken but add 0.
        for (int64_t worth = TimeSpan::kTicksPerSecond / 10; AtDigit(); worth /= 10)
            ticks += TakeDigit() * worth;
        return ticks;
    }
    bool EndedWell() const { return !failed && rest.empty(); }

private:
    bool AtDigit() const { return !rest.empty() && rest[0] >= '0' && rest[0] <= '9'; }
    int TakeDigit() {
        const int digit = rest[0] - '0';
        rest.remove_prefix(1);
        return digit;
    }
    int Fail() {
        failed = true;
        return 0;
    }

    std::string_view rest;
    bool failed = false;
};

TimeSpan ScanHoursAndMinutes(DateScanner& scanner) {
    // Read in a statement of its own, because C++ does not fix which operand of + would read the
    // scanner first.
    const int hours = scanner.Number(2, 0, 23);
    return TimeSpan::FromMinutes(hours * 60 + scanner.NumberAfter(':', 0, 59));
}

TimeSpan ScanTimeOfDay(DateScanner& scanner) {
    TimeSpan time = ScanHoursAndMinutes(scanner);
    if (scanner.Skip(':')) time = time + TimeSpan::FromSeconds(scanner.Number(2, 0, 59));
    if (scanner.Skip('.')) time.ticks += scanner.FractionTicks();
    return time;
}

DateTime ApplyZone(DateTime clockFace, DateScanner& scanner) {
    if (scanner.Skip('Z')) return clockFace;
    // A clock at +02:00 runs ahead of UTC, so 12:00+02:00 is 10:00 UTC before it is made local.
    if (scanner.Skip('+')) return (clockFace - ScanHoursAndMinutes(scanner)).ToLocal();
    if (scanner.Skip('-')) return (clockFace + ScanHoursAndMinutes(scanner)).ToLocal();
    return clockFace.WithKind(DateTimeKind::Unspecified);
}
} // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    return Scaled(milliseconds, kTicksPerMillisecond);
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    return Scaled(seconds, kTicksPerSecond);
}

TimeSpan TimeSpan::FromMinutes(double minutes) {
    return Scaled(minutes, kTicksPerMinute);
}

TimeSpan TimeSpan::FromHours(double hours) {
    return Scaled(hours, kTicksPerHour);
}

TimeSpan TimeSpan::FromDays(double days) {
    return Scaled(days, kTicksPerDay);
}

TimeSpan TimeSpan::operator+(TimeSpan other) const {
    int64_t sum = 0;
    // A sum overflows only when both have the same sign, so the sign of ticks tells which end to
    // stop at.
    if (__builtin_add_overflow(ticks, other.ticks, &sum)) return {ticks < 0 ? INT64_MIN : INT64_MAX};
    return {sum};
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
    int64_t difference = 0;
    if (__builtin_sub_overflow(ticks, other.ticks, &difference)) return {ticks < 0 ? INT64_MIN : INT64_MAX};
    return {difference};
}

DateTime::DateTime(int64_t ticks, DateTimeKind kind) : ticks(std::clamp<int64_t>(ticks, 0, kMaxTicks)), kind(kind) {}

DateTime DateTime::Utc(int year, int month, int day, int hour, int minute, int second) {
    const std::chrono::sys_days date = std::chrono::year(std::clamp(year, 1, 9999)) / month / day;
    // Days before 1970 are negative: 1 January of year 1 is -719,162, which the epoch ticks bring
    // back to 0.
    const int64_t seconds = ((date.time_since_epoch().count() * int64_t(24) + hour) * 60 + minute) * 60 + second;
    return DateTime(kUnixEpochTicks + seconds * TimeSpan::kTicksPerSecond, DateTimeKind::Utc);
}

DateTime DateTime::Max() {
    return DateTime(kMaxTicks);
}

DateTime DateTime::FromUnixSeconds(double seconds) {
    // Whole seconds and the rest are added apart to keep the fraction's precision. Rounding down
    // makes the rest positive, so -1.5 is split into -2 and 0.5.
    const double whole = std::clamp(std::isnan(seconds) ? 0 : std::floor(seconds), -1e12, 1e12);
    return FromUnixMilliseconds(int64_t(whole) * 1000).AddSeconds(seconds - whole);
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    constexpr int64_t kLimit = kMaxTicks / TimeSpan::kTicksPerMillisecond;
    const int64_t sinceEpoch = std::clamp(milliseconds, -kLimit, kLimit) * TimeSpan::kTicksPerMillisecond;
    return DateTime(kUnixEpochTicks + sinceEpoch, DateTimeKind::Utc);
}

DateTime DateTime::FromBinary(int64_t binary) {
    const uint64_t kindBits = uint64_t(binary) >> kKindShift;
    const DateTime stored(binary & ((int64_t(1) << kKindShift) - 1));
    if (kindBits == 0) return stored;
    return kindBits == 1 ? stored.WithKind(DateTimeKind::Utc) : stored.ToLocal();
}

int64_t DateTime::ToBinary() const {
    // Local values are stored as UTC ticks, and FromBinary adds the offset in force when it reads,
    // so the same moment comes back.
    const int64_t stored = kind == DateTimeKind::Local ? ToUtc().ticks : ticks;
    return int64_t(uint64_t(stored) | uint64_t(kind) << kKindShift);
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    DateScanner scanner(text);
    const int year = scanner.Number(4, 1, 9999);
    const int month = scanner.NumberAfter('-', 1, 12);
    DateTime value = Utc(year, month, scanner.NumberAfter('-', 1, DaysInMonth(year, month)));
    if (scanner.Skip('T') || scanner.Skip(' ')) value = value + ScanTimeOfDay(scanner);
    value = ApplyZone(value, scanner);
    return scanner.EndedWell() ? std::optional(value) : std::nullopt;
}

int DateTime::DaysInMonth(int year, int month) {
    return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

int DateTime::Year() const {
    return int(CalendarDay(ticks).year());
}

int DateTime::Month() const {
    return int(unsigned(CalendarDay(ticks).month()));
}

int DateTime::Day() const {
    return int(unsigned(CalendarDay(ticks).day()));
}

DateTime DateTime::AddMonths(int months) const {
    // Months are counted from year 0, with January as 0, and held between January of year 1 and
    // December 9999. 31 January 2024 plus one gives 24,289, so year 2024 and month 2, and the day
    // drops to 29.
    const int index = int(std::clamp<int64_t>(int64_t(Year()) * 12 + Month() - 1 + months, 12, 9999 * 12 + 11));
    const int year = index / 12;
    const int month = index % 12 + 1;
    return (Utc(year, month, std::min(Day(), DaysInMonth(year, month))) + TimeOfDay()).WithKind(kind);
}

DateTime DateTime::ToUtc() const {
    // An Unspecified value is taken as local time here, but as UTC in ToLocal.
    return kind == DateTimeKind::Utc ? *this : (*this - Time::LocalOffset()).WithKind(DateTimeKind::Utc);
}

DateTime DateTime::ToLocal() const {
    return kind == DateTimeKind::Local ? *this : (*this + Time::LocalOffset()).WithKind(DateTimeKind::Local);
}

int64_t DateTime::ToUnixSeconds() const {
    // Each side is divided on its own so that times before 1970 round down: half a second before
    // the epoch gives -1, not 0.
    return ticks / TimeSpan::kTicksPerSecond - kUnixEpochTicks / TimeSpan::kTicksPerSecond;
}

int64_t DateTime::ToUnixMilliseconds() const {
    return ticks / TimeSpan::kTicksPerMillisecond - kUnixEpochTicks / TimeSpan::kTicksPerMillisecond;
}

std::string DateTime::ToString() const {
    std::string text =
        fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", Year(), Month(), Day(), Hour(), Minute(), Second());
    if (const int64_t fraction = ticks % TimeSpan::kTicksPerSecond) {
        text += fmt::format(".{:0{}}", fraction, kFractionDigits);
        // 2,500,000 ticks print as .2500000 and are cut to .25; the fraction is not zero, so the
        // dot stays.
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (kind == DateTimeKind::Unspecified) return text;
    if (kind == DateTimeKind::Utc) return text + "Z";
    const int minutes = int(Time::LocalOffset().TotalMinutes());
    // The sign is written apart, or -30 minutes would lose it in hour 00.
    return text + fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
}

} // namespace engine
