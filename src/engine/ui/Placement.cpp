/*
 * Turns short authored values into the numbers that place a rectangle: alignments into fractions,
 * number lists into insets, names into anchor presets. Reading throws a JsonError for input that
 * fits no accepted form.
 */
#include "engine/ui/Placement.h"

#include <fmt/format.h>

namespace engine {
namespace {

const std::pair<std::string_view, AnchorPreset> kPresets[] = {
    {"fill", {{0, 0}, {1, 1}}},
    {"center", {{0.5f, 0.5f}, {0.5f, 0.5f}}},
    {"top", {{0.5f, 1}, {0.5f, 1}}},
    {"bottom", {{0.5f, 0}, {0.5f, 0}}},
    {"left", {{0, 0.5f}, {0, 0.5f}}},
    {"right", {{1, 0.5f}, {1, 0.5f}}},
    {"top-left", {{0, 1}, {0, 1}}},
    {"top-right", {{1, 1}, {1, 1}}},
    {"bottom-left", {{0, 0}, {0, 0}}},
    {"bottom-right", {{1, 0}, {1, 0}}},
    {"top-stretch", {{0, 1}, {1, 1}}},
    {"middle-stretch", {{0, 0.5f}, {1, 0.5f}}},
    {"bottom-stretch", {{0, 0}, {1, 0}}},
    {"left-stretch", {{0, 0}, {0, 1}}},
    {"center-stretch", {{0.5f, 0}, {0.5f, 1}}},
    {"right-stretch", {{1, 0}, {1, 1}}},
};

} // namespace

// Relies on the enum running row by row from the top. TopRight is 2, so column 2 and row 0 give
// (1, 1); Bottom is 7, so column 1 and row 2 give (0.5, 0).
Vec2 FractionsOf(Alignment alignment) {
    const int column = static_cast<int>(alignment) % 3;
    const int row = static_cast<int>(alignment) / 3;
    return Vec2(column, 2 - row) / 2.0f;
}

void Codec<Insets>::Read(Insets& value, const Json& json, FieldReader& reader) {
    std::vector<float> parts;
    Codec<std::vector<float>>::Read(parts, json, reader);
    const std::size_t count = parts.size();
    if (count != 1 && count != 2 && count != 4) throw JsonError("expected one, two or four numbers");
    // The remainder repeats a short list in the order left, top, right, bottom: "10 4" takes
    // indices 0, 1, 0, 1 and becomes 10 4 10 4.
    value = {parts[0], parts[1 % count], parts[2 % count], parts[3 % count]};
}

Json Codec<Insets>::Write(const Insets& value, JsonForm) {
    return fmt::format("{} {} {} {}", value.left, value.top, value.right, value.bottom);
}

void Codec<AnchorPreset>::Read(AnchorPreset& value, const Json& json, FieldReader&) {
    for (const auto& [name, preset] : kPresets) {
        if (name != json.AsString()) continue;
        value = preset;
        return;
    }
    throw JsonError("no anchor is called \"" + json.AsString() + "\"");
}

Json Codec<AnchorPreset>::Write(const AnchorPreset& value, JsonForm) {
    for (const auto& [name, preset] : kPresets) {
        if (preset.min == value.min && preset.max == value.max) return std::string(name);
    }
    // Anchors that match no preset exactly have no name to write.
    return {};
}

} // namespace engine
