#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A length of time in 100 ns ticks. Its arithmetic saturates.
struct TimeSpan {
    static constexpr int64_t kTicksPerMillisecond = 10'000;
    static constexpr int64_t kTicksPerSecond = 1000 * kTicksPerMillisecond;
    static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
    static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
    static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;

    int64_t ticks = 0;

    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    int Days() const { return int(ticks / kTicksPerDay); }
    int Hours() const { return int(ticks / kTicksPerHour % 24); }
    int Minutes() const { return int(ticks / kTicksPerMinute % 60); }
    int Seconds() const { return int(ticks / kTicksPerSecond % 60); }
    double TotalDays() const { return double(ticks) / kTicksPerDay; }
    double TotalHours() const { return double(ticks) / kTicksPerHour; }
    double TotalMinutes() const { return double(ticks) / kTicksPerMinute; }
    double TotalSeconds() const { return double(ticks) / kTicksPerSecond; }
    double TotalMilliseconds() const { return double(ticks) / kTicksPerMillisecond; }

    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan operator-() const { return TimeSpan{} - *this; }
    auto operator<=>(const TimeSpan&) const = default;
};

enum class DateTimeKind : uint8_t { Unspecified, Utc, Local };

/// A moment from year 1 to 9999 in 100 ns ticks; results beyond that range are clamped to it.
/// Comparison looks at the ticks only, whatever the kinds.
class DateTime {
public:
    DateTime() = default;
    explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    static DateTime Utc(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Min() { return {}; }
    static DateTime Max();
    static DateTime FromUnixSeconds(double seconds);
    static DateTime FromUnixMilliseconds(int64_t milliseconds);
    /// The ticks, with the kind in the two top bits.
    static DateTime FromBinary(int64_t binary);
    /// Reads ISO 8601; a value with an offset becomes local time.
    static std::optional<DateTime> Parse(std::string_view text);
    static int DaysInMonth(int year, int month);

    int64_t Ticks() const { return ticks; }
    DateTimeKind Kind() const { return kind; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    /// Sunday is 0.
    int DayOfWeek() const { return int((ticks / TimeSpan::kTicksPerDay + 1) % 7); }
    TimeSpan TimeOfDay() const { return {ticks % TimeSpan::kTicksPerDay}; }
    DateTime Date() const { return *this - TimeOfDay(); }

    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddMonths(int months) const;
    DateTime WithKind(DateTimeKind newKind) const { return DateTime(ticks, newKind); }
    /// A value of unspecified kind counts as local here, and as UTC in `ToLocal`.
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    int64_t ToUnixSeconds() const;
    int64_t ToUnixMilliseconds() const;
    int64_t ToBinary() const;
    /// ISO 8601 with up to seven fraction digits, as the save files hold it.
    std::string ToString() const;

    DateTime operator+(TimeSpan span) const { return DateTime((TimeSpan{ticks} + span).ticks, kind); }
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
    bool operator==(const DateTime& other) const { return ticks == other.ticks; }
    auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

private:
    int64_t ticks = 0;
    DateTimeKind kind = DateTimeKind::Unspecified;
};

} // namespace engine
