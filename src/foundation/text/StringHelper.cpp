/*
 * Turns numbers into text for the selected locale and reshapes plain strings. A formatted number
 * passes two steps: the locale's culture formats it, then `ReplaceDigitsForLocale` swaps its
 * digits if the language is Farsi. The helpers that look at letters decode UTF-8 to code points
 * first and encode the result again.
 */
#include "foundation/text/StringHelper.h"

#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "foundation/text/Utf8.h"

#include <fmt/format.h>
#include <unicode/uchar.h>

namespace foundation::StringHelper {
namespace {

// Strings, not chars, because each of these digits takes two bytes in UTF-8.
constexpr std::string_view ArabicDigits[] = {"۰", "۱", "۲", "۳", "۴", "۵", "۶", "۷", "۸", "۹"};
constexpr std::string_view kAlphanumerics = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789abcdefghijklmnopqrstuvwxyz";

std::string ReplaceDigitsForLocale(std::string_view input, std::string_view localeCode) {
    if (localeCode.empty() || !IsArabicNumberDigits()) return std::string(input);
    std::string replaced;
    // Going byte by byte is enough: the bytes of a multi-byte UTF-8 character are all above 127,
    // so none is mistaken for a digit.
    for (const char c : input)
        replaced += c >= '0' && c <= '9' ? ArabicDigits[c - '0'] : std::string_view(&c, 1);
    return replaced;
}

} // namespace

bool IsLanguageRightToLeft() {
    return IsFarsi();
}

bool IsArabicNumberDigits() {
    return IsFarsi();
}

std::string FormatLocalizeNumber(const DecimalNumber& value, std::string_view format) {
    const std::string_view locale = SelectedLocaleCode();
    return ReplaceDigitsForLocale(format.empty() ? value.Format() : value.Format(format, Culture::Of(locale)), locale);
}

std::string FormatLocalizeNumber(std::string_view value, std::string_view format) {
    // Without a format the text is not parsed, so its separators and leading zeros stay as they
    // are.
    const auto number = format.empty() ? std::nullopt : DecimalNumber::Parse(value);
    return number ? FormatLocalizeNumber(*number, format) : ReplaceDigitsForLocale(value, SelectedLocaleCode());
}

std::string FormatNumber(int num) {
    // The whole division drops the rest: 1,234,567 becomes 1,234, which the second call writes as
    // "1,234" before the K is added.
    if (num > 99'999) return FormatNumber(num / 1'000) + "K";
    if (num < 10'000) return FormatLocalizeNumber(num, "#,0");
    return FormatLocalizeNumber(num / 1'000.0, "0.#") + "K";
}

std::string CustomToString(const DecimalNumber& value, std::string_view fmt) {
    return value.Format(fmt);
}

std::string AddCommaToNumbers(const DecimalNumber& number) {
    return number.Format("N0");
}

std::string GenerateRandomAlphanumericString(int length) {
    std::string text;
    for (int i = 0; i < length; ++i)
        text += kAlphanumerics[engine::Random::Cosmetic().Range(0, static_cast<int>(kAlphanumerics.size()))];
    return text;
}

std::string AddSpaceBeforeCapitals(std::string_view text) {
    std::u32string spaced;
    for (const char32_t c : Utf8::Decode(text)) {
        // Capitals in a row are split too: "DailyXP" becomes " Daily X P", and the leading space
        // is cut at the end.
        if (u_isupper(static_cast<UChar32>(c))) spaced += U' ';
        spaced += c;
    }
    return Utf8::Encode(spaced.erase(0, spaced.find_first_not_of(U' ')));
}

std::string CustomToLower(std::string_view str) {
    std::u32string text = Utf8::Decode(str);
    for (char32_t& c : text)
        c = static_cast<char32_t>(u_tolower(static_cast<UChar32>(c)));
    return Utf8::Encode(text);
}

std::vector<std::string> SplitLines(std::string_view txt) {
    // Starting with one line makes an empty text give one empty line.
    std::vector<std::string> lines(1);
    // Pairs are merged first, or "\r\n" would count as two breaks.
    for (const char c : engine::ReplaceAll(txt, "\r\n", "\n")) {
        if (c == '\r' || c == '\n')
            lines.emplace_back();
        else
            lines.back() += c;
    }
    return lines;
}

std::string InReadingOrder(std::string_view numbers) {
    constexpr std::string_view kRightToLeftMark = "\u200F";
    return std::string(IsLanguageRightToLeft() ? kRightToLeftMark : "").append(numbers);
}

std::string PercentageSize(std::string_view text, int percentageSize) {
    return fmt::format("<size={}%>{}</size>", percentageSize, text);
}

std::string FontSize(std::string_view text, int fontSize) {
    return fmt::format("<size={}>{}</size>", fontSize, text);
}

} // namespace foundation::StringHelper
