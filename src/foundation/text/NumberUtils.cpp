/*
 * Shortens amounts with the suffixes "M" and "k", and rewrites the first number found inside a
 * longer text such as a price. Localized output goes through `StringHelper`, the plain variant
 * through `DecimalNumber`. Functions that look inside a text decode it from UTF-8 first, because
 * digits and commas outside ASCII take several bytes.
 */
#include "foundation/text/NumberUtils.h"

#include "engine/core/Strings.h"
#include "foundation/Errors.h"
#include "foundation/text/StringHelper.h"
#include "foundation/text/Utf8.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <unicode/uchar.h>

namespace foundation::NumberUtils {
namespace {

constexpr double kThousand = 1'000;
constexpr double kMillion = 1'000'000;

bool IsWhole(double value) {
    return value == std::trunc(value);
}

std::string Abbreviate(double units, const char* suffix) {
    return StringHelper::FormatLocalizeNumber(units, IsWhole(units) ? "N0" : "F1") + suffix;
}

std::string AbbreviatePlainly(double units, const char* suffix) {
    // The test is made before rounding: 2,000 gives "2k", but 1,040 gives 1.04 units and so
    // "1.0k".
    return DecimalNumber(units).Format(IsWhole(units) ? "F0" : "F1") + suffix;
}

bool IsWesternDigit(char32_t c) {
    return c >= U'0' && c <= U'9';
}

bool IsEasternDigit(char32_t c) {
    // The Persian and the Arabic digits, which Unicode keeps in separate ranges.
    return (c >= U'\u06F0' && c <= U'\u06F9') || (c >= U'\u0660' && c <= U'\u0669');
}

bool IsComma(char32_t c) {
    return c == U',' || c == U'\u060C' || c == U'\u066C';
}

bool IsNumberCharacter(char32_t c) {
    return IsWesternDigit(c) || IsEasternDigit(c) || IsComma(c) || c == U'.';
}

std::string RewriteFirstNumberToken(std::string_view input, std::u32string (*rewrite)(std::u32string)) {
    std::u32string text = Utf8::Decode(input);
    const auto first = std::find_if(text.begin(), text.end(), IsNumberCharacter);
    // The token is the first unbroken run of digits and separators. When there is none, both
    // iterators are at the end, the rewrite gets an empty token and the text stays as it was.
    const auto last = std::find_if_not(first, text.end(), IsNumberCharacter);
    text.replace(first, last, rewrite({first, last}));
    return Utf8::Encode(text);
}

/// Only the last separator can be the decimal one.
bool IsDecimalComma(std::u32string_view token, size_t comma) {
    const std::u32string_view rest = token.substr(comma + 1);
    // In "1.234,56" two digits follow the comma, so it is decimal; in "1,299.00" more follows, so
    // it only groups.
    return rest.size() == 2 && std::ranges::all_of(rest, IsWesternDigit);
}

std::u32string NormaliseToken(std::u32string token) {
    if (std::ranges::any_of(token, IsEasternDigit)) {
        // With Eastern digits, commas only group and are dropped; the digits and full stops are
        // kept.
        std::erase_if(token, IsComma);
        return token;
    }
    std::u32string normalised;
    for (size_t i = 0; i < token.size(); ++i) {
        if (token[i] != U',') {
            normalised += token[i];
        } else if (IsDecimalComma(token, i)) {
            // "1.234,56" has gathered "1.234" by now, which becomes "1234" and ends as "1234.56".
            std::erase(normalised, U'.'); // before a decimal comma, full stops only group the digits
            normalised += U'.';
        }
    }
    return normalised;
}

std::u32string Reversed(std::u32string token) {
    std::ranges::reverse(token);
    return token;
}

} // namespace

std::string FormatAmount(double amount, bool useThousandsSuffix) {
    // Millions are shortened whatever the flag says; it governs thousands only. Negative amounts
    // reach neither limit and are written in full.
    if (amount >= kMillion) return Abbreviate(amount / kMillion, "M");
    if (amount >= kThousand && useThousandsSuffix) return Abbreviate(amount / kThousand, "k");
    return StringHelper::FormatLocalizeNumber(amount, "N0");
}

std::string FormatAmount(std::string_view amount, bool useThousandsSuffix) {
    if (const auto number = DecimalNumber::Parse(amount)) return FormatAmount(number->ToDouble(), useThousandsSuffix);
    return StringHelper::FormatLocalizeNumber(amount);
}

std::string FormatAmountIncludeHoundred(double amount) {
    if (amount >= kMillion) return AbbreviatePlainly(amount / kMillion, "M");
    if (amount >= kThousand) return AbbreviatePlainly(amount / kThousand, "k");
    return DecimalNumber(amount).Format();
}

std::string FormatNumberTwoDecimal(float input) {
    return StringHelper::FormatLocalizeNumber(input, "0.##");
}

int ExtractInt(std::string_view number) {
    std::u32string kept = Utf8::Decode(number);
    // Signs, separators and letters all go, so "-1,200" gives 1200.
    std::erase_if(kept, [](char32_t c) { return !u_isdigit(static_cast<UChar32>(c)); });
    const std::string digits = Utf8::Encode(kept);

    int value = 0;
    const char* end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, value);
    // Refuses a text with no digits, a value too large for `int`, and digits outside ASCII, which
    // `from_chars` does not read.
    if (error != std::errc() || stop != end) throw FormatError("'" + std::string(number) + "' holds no whole number");
    return value;
}

std::string NormaliseLocalizedPrice(std::string_view localisedPrice) {
    return RewriteFirstNumberToken(localisedPrice, NormaliseToken);
}

std::string ReverseFirstNumberToken(std::string_view input) {
    if (engine::Trim(input).empty()) return {};
    // Turns the characters of the token around, separators included: "1.25" becomes "52.1", and
    // the text around it keeps its order.
    return RewriteFirstNumberToken(input, Reversed);
}

} // namespace foundation::NumberUtils
