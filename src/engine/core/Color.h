/*
 * A plain colour value with unpacking, constants and channel-wise arithmetic; results are not
 * clamped, so sums can pass 1 and differences can fall below 0.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// A colour in sRGB, each channel normally 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // Takes red from bits 16 to 23, green from 8 to 15 and blue from 0 to 7, ignoring higher bits:
    // 0xff8000 gives 1, 128/255 and 0.
    static constexpr Color Rgb(uint32_t hex, float alpha = 1) {
        return {float(hex >> 16 & 0xff) / 255, float(hex >> 8 & 0xff) / 255, float(hex & 0xff) / 255, alpha};
    }
    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Red() { return {1, 0, 0, 1}; }
    static constexpr Color Green() { return {0, 1, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    /// Reads "#rgb", "#rrggbb" or "#rrggbbaa".
    static std::optional<Color> FromHex(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // Scales alpha too: White() times 0.5 is also half transparent.
    constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    bool operator==(const Color&) const = default;
};

} // namespace engine
