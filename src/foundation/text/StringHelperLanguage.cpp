// The text helpers that need the words of the player's language.

#include "engine/core/Strings.h"
#include "engine/text/Markup.h"
#include "engine/ui/Text.h"
#include "foundation/text/Messages.h"
#include "foundation/text/StringHelper.h"
#include "foundation/text/StringTables.h"

#include <unicode/unistr.h>

namespace foundation {
namespace {

// The default format pads to two digits, so 5 hours read "05".
std::string TimePart(const DecimalNumber& count, const char* unitKey, std::string_view format = "00") {
    return count.Format(format) + " " + Localize(unitKey);
}

} // namespace

// The view points into the stored locale, so don't keep it across a change of language.
std::string_view StringHelper::SelectedLocaleCode() {
    return StringTables::SelectedLocale();
}

bool StringHelper::IsFarsi() {
    return SelectedLocaleCode() == EnumName(Languages::fa);
}

std::string StringHelper::GetRemainingTimeString(TimeSpan span) {
    using namespace Messages;
    // What is over may wait for a server to confirm the date.
    span = std::max(span, TimeSpan{});
    // The total picks the largest unit and the parts fill it in: 49.5 hours are 2 days and 1 hour,
    // and the half hour is dropped.
    if (span.TotalDays() >= 1) return TimePart(span.Days(), TimerDay, "N0") + " " + TimePart(span.Hours(), TimerHour);
    if (span.TotalHours() >= 1) return TimePart(span.Hours(), TimerHour) + " " + TimePart(span.Minutes(), TimerMinute);
    if (span.TotalMinutes() >= 1)
        return TimePart(span.Minutes(), TimerMinute) + " " + TimePart(span.Seconds(), TimerSecond);
    // Under a minute there is no second unit, and a span that is over shows zero seconds.
    return TimePart(span.TotalSeconds(), TimerSecond);
}

// The markup parser gives UTF-16, which ICU turns back into UTF-8.
std::string StringHelper::RemoveTagsFromText(const Text& label) {
    const std::u16string plain = ParseMarkup(label.GetText(), label.FontSize()).text;
    std::string text;
    return icu::UnicodeString(plain.data(), static_cast<int>(plain.size())).toUTF8String(text);
}

// The text marks the number's place with "#1"; without that mark it comes back unchanged.
std::string Messages::GetUnlockAtChapter(int chapterNumber, std::string_view key) {
    return ReplaceAll(Localize(key), "#1", std::to_string(chapterNumber));
}

} // namespace foundation
