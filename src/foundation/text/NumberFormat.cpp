#include "foundation/text/NumberFormat.h"

#include "engine/core/Strings.h"
#include "foundation/Errors.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <map>
#include <unicode/dcfmtsym.h>

namespace foundation {
namespace {

constexpr size_t kGroupSize = 3;
constexpr size_t kDefaultDecimals = 2;
// The largest double has 309 whole digits and the tiniest ones need over 320 decimals, so this
// leaves room for the sign and the point.
constexpr size_t kLongestPlainDouble = 400;

struct Pattern {
    bool grouped = false;
    size_t minWholeDigits = 1;
    size_t minDecimals = 0;
    // No fraction is longer than `npos`, so the default keeps all decimals.
    size_t maxDecimals = std::string::npos;
};

bool AllDigits(std::string_view text) {
    // True for an empty text as well, which lets `ParsePattern` accept a lone letter and `Parse` a
    // missing part.
    return text.find_first_not_of("0123456789") == text.npos;
}

std::pair<std::string_view, std::string_view> SplitAtPoint(std::string_view text) {
    const size_t point = text.find('.');
    if (point == text.npos) return {text, {}};
    return {text.substr(0, point), text.substr(point + 1)};
}

Pattern ParsePicture(std::string_view picture) {
    const auto [whole, fraction] = SplitAtPoint(picture);
    // "#,0.##" gives grouping, at least one whole digit, no required decimals and at most two.
    return {.grouped = whole.find(',') != whole.npos,
            .minWholeDigits = static_cast<size_t>(std::ranges::count(whole, '0')),
            .minDecimals = static_cast<size_t>(std::ranges::count(fraction, '0')),
            .maxDecimals = fraction.size()};
}

Pattern ParsePattern(std::string_view format) {
    if (format.empty()) return {};
    if (format.find_first_not_of("0#,.") == format.npos) return ParsePicture(format);

    const std::string_view count = format.substr(1);
    if (AllDigits(count)) {
        // A letter without a count means two decimals for "N" and "F"; "D" then asks for one
        // digit.
        const size_t digits = count.empty() ? kDefaultDecimals : std::stoul(std::string(count));
        if (format[0] == 'N') return {.grouped = true, .minDecimals = digits, .maxDecimals = digits};
        if (format[0] == 'F') return {.minDecimals = digits, .maxDecimals = digits};
        if (format[0] == 'D') return {.minWholeDigits = count.empty() ? 1 : digits, .maxDecimals = 0};
    }
    throw FormatError("Unknown number format '" + std::string(format) + "'");
}

std::string Grouped(std::string digits, const std::string& separator) {
    // Works from the right, so the positions still to be visited do not shift: "1234567" becomes
    // "1234,567" and then "1,234,567".
    for (size_t end = digits.size(); end > kGroupSize; end -= kGroupSize)
        digits.insert(end - kGroupSize, separator);
    return digits;
}

/// Adds one in the last place; true when that carries out of the first.
bool Increment(std::string& digits) {
    // "199" becomes "200" and returns false; "99" becomes "00" and returns true. An empty text
    // carries at once, which is how rounding to no decimals reaches the whole part.
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
        if (*digit != '9') {
            ++*digit;
            return false;
        }
        *digit = '0';
    }
    return true;
}

template <std::floating_point T>
std::string PlainText(T value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    std::array<char, kLongestPlainDouble> text;
    // Without a precision, `to_chars` writes the fewest digits that read back as the same value of
    // type `T`. A float must therefore stay a float: 0.35f gives "0.35", but widened to double it
    // would give a longer tail.
    return {text.data(), std::to_chars(text.begin(), text.end(), value, std::chars_format::fixed).ptr};
}

Culture LoadCulture(const std::string& localeCode) {
    Culture culture;
    if (localeCode.empty()) return culture;
    UErrorCode status = U_ZERO_ERROR;
    const icu::DecimalFormatSymbols symbols(icu::Locale(localeCode.c_str()), status);
    if (U_FAILURE(status)) return culture;

    const auto symbol = [&](icu::DecimalFormatSymbols::ENumberFormatSymbol which) {
        std::string text;
        return symbols.getSymbol(which).toUTF8String(text);
    };
    culture.groupSeparator = symbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol);
    culture.decimalSeparator = symbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol);
    return culture;
}

} // namespace

const Culture& Culture::Of(std::string_view localeCode) {
    // A `std::map` keeps its entries in place as others are added, so the references handed out
    // stay valid.
    static std::map<std::string, Culture, std::less<>> loaded;
    if (const auto found = loaded.find(localeCode); found != loaded.end()) return found->second;
    const std::string code(localeCode);
    return loaded[code] = LoadCulture(code);
}

DecimalNumber::DecimalNumber(double value) : finite(std::isfinite(value)) {
    Assign(PlainText(value));
}

DecimalNumber::DecimalNumber(float value) : finite(std::isfinite(value)) {
    Assign(PlainText(value));
}

std::optional<DecimalNumber> DecimalNumber::Parse(std::string_view text) {
    text = engine::Trim(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.starts_with(',')) return std::nullopt;

    const auto [groupedWhole, fraction] = SplitAtPoint(text);
    const std::string whole = engine::ReplaceAll(groupedWhole, ",", "");
    // "5." and ".5" pass, but a lone point does not. A second point ends up in the fraction and
    // fails the digit test.
    if (!AllDigits(whole) || !AllDigits(fraction) || (whole.empty() && fraction.empty())) return std::nullopt;

    DecimalNumber number;
    number.Assign(whole + "." + std::string(fraction));
    // Must follow `Assign`, which sets the sign from a text that has lost it by now.
    number.negative = negative;
    return number;
}

void DecimalNumber::Assign(std::string_view plainText) {
    negative = plainText.starts_with('-');
    if (negative) plainText.remove_prefix(1);
    std::tie(whole, fraction) = SplitAtPoint(plainText);
    // Zero leaves the whole part empty. `Format` puts the "0" back when the pattern asks for a
    // whole digit.
    whole.erase(0, whole.find_first_not_of('0'));
}

void DecimalNumber::RoundTo(size_t decimals) {
    if (fraction.size() > decimals) {
        // The first dropped digit settles the direction: 1.25 to one decimal drops the "5" and
        // becomes 1.3.
        const bool up = fraction[decimals] >= '5';
        fraction.resize(decimals);
        // A carry runs from the fraction into the whole part: 9.96 to one decimal turns "9" into
        // "0" in both and then gains a leading "1", giving 10.
        if (up && Increment(fraction) && Increment(whole)) whole.insert(0, "1");
    }
    fraction.erase(fraction.find_last_not_of('0') + 1);
    // Keeps -0.04 from showing as "-0" when rounded to one decimal.
    if (whole.empty() && fraction.empty()) negative = false;
}

std::string DecimalNumber::Format(std::string_view format, const Culture& culture) const {
    if (!finite) return (negative ? "-" : "") + whole;
    const Pattern pattern = ParsePattern(format);
    DecimalNumber shown = *this;
    shown.RoundTo(pattern.maxDecimals);
    if (shown.whole.size() < pattern.minWholeDigits)
        shown.whole.insert(0, pattern.minWholeDigits - shown.whole.size(), '0');
    if (shown.fraction.size() < pattern.minDecimals) shown.fraction.resize(pattern.minDecimals, '0');

    std::string text = shown.negative ? "-" : "";
    text += pattern.grouped ? Grouped(shown.whole, culture.groupSeparator) : shown.whole;
    if (!shown.fraction.empty()) text += culture.decimalSeparator + shown.fraction;
    return text;
}

double DecimalNumber::ToDouble() const {
    const std::string text = Format();
    double value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

} // namespace foundation
