#include "foundation/config/BuildNumber.h"

#include <charconv>

namespace foundation::BuildNumber {
namespace {

constexpr std::string_view kDigits = "0123456789";

std::optional<std::int64_t> ParseLeadingDigits(std::string_view text) {
    const std::string_view digits = text.substr(0, text.find_first_not_of(kDigits));
    std::int64_t number = 0;
    if (std::from_chars(digits.data(), digits.data() + digits.size(), number).ec != std::errc()) return std::nullopt;
    return number;
}

std::optional<std::int64_t> ParseAfterLast(std::string_view version, char mark) {
    const size_t position = version.rfind(mark);
    if (position == std::string_view::npos) return std::nullopt;
    return ParseLeadingDigits(version.substr(position + 1));
}

/// Digits in closing parentheses are the last digits of the text too, so this serves both forms.
std::optional<std::int64_t> ParseLastDigits(std::string_view version) {
    const size_t last = version.find_last_of(kDigits);
    if (last == std::string_view::npos) return std::nullopt;
    const size_t before = version.find_last_not_of(kDigits, last);
    return ParseLeadingDigits(version.substr(before == std::string_view::npos ? 0 : before + 1));
}

} // namespace

std::optional<std::int64_t> TryParseFromVersion(std::string_view version) {
    if (const auto number = ParseAfterLast(version, '.')) return number;
    if (const auto number = ParseAfterLast(version, '+')) return number;
    return ParseLastDigits(version);
}

} // namespace foundation::BuildNumber
