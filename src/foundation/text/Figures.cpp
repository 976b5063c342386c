/*
 * Writes multipliers, shares, stats and time spans as short localized texts. The functions here
 * choose the precision, sign and unit, and leave the digits to `NumberUtils` and `StringHelper`.
 */
#include "foundation/text/Figures.h"

#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/text/StringTables.h"

#include <algorithm>
#include <cmath>

namespace foundation::Figures {
namespace {

using engine::TimeSpan;

constexpr double kShortenedFrom = 10'000;
constexpr double kWholeFrom = 100;

std::string Count(int64_t count, const char* unitKey) {
    // No line breaks between a number and its unit.
    return StringHelper::FormatLocalizeNumber(count, "N0") + "\u00A0" + Localize(unitKey);
}

} // namespace

std::string Times(double amount, bool shortened) {
    return "x" + NumberUtils::FormatAmount(amount, shortened && amount >= kShortenedFrom);
}

std::string Percent(double percent) {
    // A share of 0.3 becomes "<1%", while 0 and shares from 0.5 up are formatted as they are.
    const bool isTrace = percent > 0 && percent < 0.5;
    return (isTrace ? "<" + StringHelper::FormatLocalizeNumber(1) : NumberUtils::FormatAmount(percent)) + "%";
}

std::string Stat(double value) {
    // The magnitude decides, so -150 is written without decimals just as 150 is.
    return StringHelper::FormatLocalizeNumber(value, std::abs(value) < kWholeFrom ? "0.#" : "N0");
}

std::string Change(double value) {
    // The sign is written here, so `Stat` gets the magnitude to avoid a second one. Zero counts as
    // a gain and gets "+".
    return (value < 0 ? "-" : "+") + Stat(std::abs(value));
}

std::string Duration(TimeSpan span) {
    const std::pair<int64_t, const char*> units[] = {{span.Days(), Messages::TimerDay},
                                                     {span.Hours(), Messages::TimerHour},
                                                     {span.Minutes(), Messages::TimerMinute},
                                                     {span.Seconds(), Messages::TimerSecond}};
    const auto largest = std::ranges::find_if(units, [](const auto& unit) { return unit.first > 0; });
    // With no positive unit there is nothing to step on from, so the text is zero seconds.
    if (largest == std::end(units)) return Count(0, Messages::TimerSecond);
    const auto next = largest + 1;
    std::string text = Count(largest->first, largest->second);
    // Only the unit directly below the largest is considered: 1 day, 0 hours and 5 minutes shows
    // the day alone.
    if (next != std::end(units) && next->first > 0) text += " " + Count(next->first, next->second);
    return text;
}

} // namespace foundation::Figures
