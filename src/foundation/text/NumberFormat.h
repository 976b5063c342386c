#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace foundation {

/// How a language separates the parts of a number. The default is the invariant culture.
struct Culture {
    std::string groupSeparator = ",";
    std::string decimalSeparator = ".";

    /// The culture of a locale code such as "de"; the invariant one for an empty code.
    static const Culture& Of(std::string_view localeCode);
};

/// A number as the decimal digits that a person would write for it, so that 1.25 and 0.35f are exact halves.
class DecimalNumber {
public:
    DecimalNumber(double value);
    DecimalNumber(float value);
    template <std::integral T>
    DecimalNumber(T value) {
        Assign(std::to_string(value));
    }

    /// Reads an invariant-culture number: white space around it, a sign, thousands separators and a decimal point.
    static std::optional<DecimalNumber> Parse(std::string_view text);

    /// `format` is empty (all digits), "N0" (grouped), "F1" (fixed), "D2" (padded) with any count of digits, or a
    /// picture such as "0.##", "#,0" or "00". Halves round away from zero. Throws `FormatError` for any other.
    std::string Format(std::string_view format = {}, const Culture& culture = {}) const;
    double ToDouble() const;

private:
    DecimalNumber() = default;
    void Assign(std::string_view plainText);
    void RoundTo(size_t decimals);

    bool negative = false;
    bool finite = true;
    std::string whole; // no leading zeros; the value's name when it is not finite
    std::string fraction;
};

} // namespace foundation
