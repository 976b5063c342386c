/*
 * Evaluates curves made of keys with Hermite interpolation, and converts them from and to text.
 * Reading first gives every key the slopes that its neighbours suggest, then overwrites those that
 * the text names. Evaluation picks the two keys around a time and blends between them, so it
 * relies on the keys being in order of time.
 */
#include "engine/tween/Curve.h"

#include "engine/core/Strings.h"

#include <algorithm>
#include <fmt/format.h>

namespace engine {
namespace {

// Keys at the same time give 0 instead of a division by zero.
float Slope(const CurveKey& from, const CurveKey& to) {
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
}

// The blend carries the value across and the bend adds the slopes, vanishing at both keys. From
// (0, 0) to (1, 1) with slopes of 1, a time of 0.25 gives 0.15625 + 0.09375 = 0.25, a straight
// line. The keys must differ in time, as the span is a divisor.
float Hermite(const CurveKey& from, const CurveKey& to, float time) {
    const float span = to.time - from.time;
    const float t = (time - from.time) / span;
    const float rest = 1 - t;
    const float blend = t * t * (3 - 2 * t);
    const float bend = t * rest * (from.outTangent * rest - to.inTangent * t);
    return from.value + (to.value - from.value) * blend + bend * span;
}

/// The two to four numbers of one key.
std::vector<float> ReadKey(std::string_view text) {
    std::vector<float> numbers;
    for (const std::string_view word : Split(text, " ")) {
        const auto number = ParseNumber(word);
        if (!number) throw JsonError("'" + std::string(word) + "' is no number");
        numbers.push_back(static_cast<float>(*number));
    }
    if (numbers.size() < 2 || numbers.size() > 4) throw JsonError("a key is a time, a value and up to two slopes");
    return numbers;
}

Curve ReadKeys(std::string_view text) {
    std::vector<std::vector<float>> rows;
    std::vector<CurveKey> keys;
    for (const std::string_view key : Split(text, ";")) {
        const auto& row = rows.emplace_back(ReadKey(key));
        // Equal times pass, and make the curve jump.
        if (!keys.empty() && row[0] < keys.back().time) throw JsonError("the keys are not in order of time");
        keys.push_back({row[0], row[1]});
    }
    Curve curve = Curve::Smooth(std::move(keys));
    for (size_t i = 0; i < rows.size(); ++i) {
        if (rows[i].size() == 2) continue;
        curve.keys[i].inTangent = rows[i][2];
        // With three numbers the last is also the third, so one slope serves both sides; with four
        // it is the leaving slope.
        curve.keys[i].outTangent = rows[i].back();
    }
    return curve;
}

} // namespace

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    return Smooth({{fromTime, fromValue}, {toTime, toValue}});
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    // The slopes stay at their default of 0, which levels the ends.
    return {{{fromTime, fromValue}, {toTime, toValue}}};
}

Curve Curve::Smooth(std::vector<CurveKey> keys) {
    for (size_t i = 0; i < keys.size(); ++i) {
        // An end key stands in for its own missing neighbour, so its slope is that of the only
        // segment it touches.
        const CurveKey& before = keys[i == 0 ? 0 : i - 1];
        const CurveKey& after = keys[std::min(i + 1, keys.size() - 1)];
        keys[i].inTangent = keys[i].outTangent = Slope(before, after);
    }
    return {std::move(keys)};
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // The strict comparison puts the next key later than the one before it, so Hermite never gets
    // an empty span. Among keys at the same time, the last one added counts from that time on.
    const auto next = std::ranges::find_if(keys, [time](const CurveKey& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    return Hermite(*(next - 1), *next, time);
}

void Codec<Curve>::Read(Curve& value, const Json& json, FieldReader&) {
    const std::string text = json.IsNull() ? "" : json.AsString();
    const auto constant = ParseNumber(text);
    // A lone number must be caught here, because ReadKey refuses a key with fewer than two
    // numbers.
    value = constant ? Curve{{{0, static_cast<float>(*constant)}}} : ReadKeys(text);
}

Json Codec<Curve>::Write(const Curve& value, JsonForm) {
    std::string text;
    for (const CurveKey& key : value.keys) {
        if (!text.empty()) text += "; ";
        text += fmt::format("{} {} {} {}", key.time, key.value, key.inTangent, key.outTangent);
    }
    return text;
}

} // namespace engine
