#include "foundation/logging/BetterDebug.h"

#include "engine/core/Log.h"
#include "engine/core/RunState.h"
#include "foundation/graphics/ColorExtensions.h"

#include <fmt/format.h>

namespace foundation {
namespace {

using engine::Color;

constexpr Color kWarningColor{1, 0.92156863f, 0.015686275f, 1};
constexpr Color kErrorColor = Color::Red();
constexpr float kNoColorSquaredLength = 1e-10f;

engine::RunState<bool> switchedOff;

void Write(std::string_view text, Color color, const std::source_location& where) {
    const Color squared = color * color;
    if (squared.r + squared.g + squared.b + squared.a < kNoColorSquaredLength) color = Color::White();
    engine::Log::Info(fmt::format("<color={}>{}</color>\n{}:{}", ColorExtensions::GetHex(color), text,
                                  where.file_name(), where.line()));
}

} // namespace

bool BetterDebug::CanLog() {
    return !*switchedOff;
}

void BetterDebug::SetCanLog(bool state) {
    *switchedOff = !state;
    engine::Log::Info(state ? "canLog:True" : "canLog:False");
}

void BetterDebug::Log(std::string_view text, Color color, Location where) {
    if (CanLog()) Write(text, color, where);
}

void BetterDebug::LogWarning(std::string_view text, Location where) {
    Log(text, kWarningColor, where);
}

void BetterDebug::LogError(std::string_view text, Location where) {
    engine::Log::NoteError(text);
    Log(text, kErrorColor, where);
}

void TavrinDebug::Tavrin(std::string_view text, Color color, Location where) {
    Write(text, color, where);
}

void TavrinDebug::Ostrivane(Color color, Location where) {
    Write("Reached this line", color, where);
}

} // namespace foundation
