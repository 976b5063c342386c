/*
 * Turns a hex colour text into a Color by widening it to eight digits before parsing.
 */
#include "engine/core/Color.h"

#include <charconv>
#include <string>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view text) {
    if (!text.starts_with('#')) return std::nullopt;
    std::string digits(text.substr(1));
    // "#f80" becomes ff8800 here, then ff8800ff with full alpha.
    if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
    if (digits.size() == 6) digits += "ff";
    if (digits.size() != 8) return std::nullopt;

    uint32_t rgba = 0;
    const char* end = digits.data() + digits.size();
    // Parsing that stops short of the end has met a character that is no hex digit.
    if (std::from_chars(digits.data(), end, rgba, 16).ptr != end) return std::nullopt;
    return Rgb(rgba >> 8, float(rgba & 0xff) / 255);
}

} // namespace engine
