/*
 * Converts basic values to and from JSON for the field system. Most types made of several floats
 * go through `ReadParts` and `WriteParts`, which walk the floats in memory in the order of the
 * given names. Reading accepts several notations, but writing gives an object with named parts,
 * which the object branch of `ReadParts` takes back. Rotations and colours add notations of their
 * own.
 */
#include "engine/core/Fields.h"

#include "engine/assets/Styles.h"
#include "engine/core/Strings.h"

#include <fmt/core.h>

#include <charconv>

namespace engine {

namespace {
using PartNames = std::initializer_list<const char*>;

/// Reads the usual "1 2". Anything else is left to the general way, which also finds the words for a fault.
bool ReadPlainParts(float* parts, size_t count, const std::string& text) {
    // Numbers gather here first, so `parts` is untouched when the answer is false and the general
    // way can start afresh.
    std::array<float, 4> numbers{};
    size_t found = 0;
    const char* const end = text.data() + text.size();
    for (const char* at = text.data(); at != end;) {
        double number = 0;
        const auto [rest, error] = std::from_chars(at, end, number);
        // `from_chars` skips no spaces, so a leading space or two in a row end here as well, as do
        // a comma and a fifth number.
        if (error != std::errc() || found == numbers.size() || (rest != end && *rest != ' ')) return false;
        numbers[found++] = float(number);
        at = rest == end ? end : rest + 1;
    }
    // A lone "2" becomes 2 2 2 2, of which `count` are copied. An empty text finds nothing and is
    // refused below.
    if (found == 1) numbers.fill(numbers[0]);
    if (found != 1 && found != count) return false;
    std::copy_n(numbers.begin(), count, parts);
    return true;
}

/// Reads "1 2", [1, 2] or {"x": 1, "y": 2}; a lone number stands for every part.
void ReadParts(float* parts, PartNames names, const Json& json, FieldReader& reader) {
    // Names that are absent keep their present value: {"y": 3} read into (1, 2) gives (1, 3).
    if (json.IsObject()) {
        for (const char* name : names) {
            if (const Json* part = json.Find(name)) *parts = float(part->AsNumber());
            ++parts;
        }
        return;
    }
    if (json.IsString() && reader.IsContent() && ReadPlainParts(parts, names.size(), json.AsString())) return;
    std::vector<float> numbers;
    if (json.IsNumber()) numbers.push_back(float(json.AsNumber()));
    if (!json.IsNumber()) Codec<std::vector<float>>::Read(numbers, json, reader);
    if (numbers.size() == 1) numbers.resize(names.size(), numbers[0]);
    // The count is checked before anything is copied, so a wrong list leaves the value as it was.
    if (numbers.size() != names.size()) throw JsonError(fmt::format("expected {} numbers", names.size()), json.Line());
    std::ranges::copy(numbers, parts);
}

Json WriteParts(const float* parts, PartNames names) {
    Json json;
    for (const char* name : names)
        json.Set(name, *parts++);
    return json;
}

// Takes a hex colour or a style's colour name, with an optional "/alpha" after it. An unknown name
// and an alpha that is no number both throw.
Color ParseColor(const std::string& text) {
    const size_t slash = text.find('/');
    const std::string name = text.substr(0, slash);
    const auto color = name.starts_with('#') ? Color::FromHex(name) : Styles::FindColor(name);
    const auto alpha = slash == std::string::npos ? 1.0 : ParseNumber(text.substr(slash + 1));
    if (!color || !alpha) throw JsonError(fmt::format("'{}' is no colour", text));
    // The given alpha scales the colour's own: 0.8 with "/0.5" gives 0.4.
    return color->WithAlpha(color->a * float(*alpha));
}
} // namespace

void Codec<bool>::Read(bool& value, const Json& json, FieldReader&) {
    value = json.AsBool();
}

Json Codec<bool>::Write(const bool& value, JsonForm) {
    return value;
}

void Codec<float>::Read(float& value, const Json& json, FieldReader&) {
    value = float(json.AsNumber());
}

Json Codec<float>::Write(const float& value, JsonForm) {
    return value;
}

void Codec<double>::Read(double& value, const Json& json, FieldReader&) {
    value = json.AsNumber();
}

Json Codec<double>::Write(const double& value, JsonForm) {
    return value;
}

void Codec<std::string>::Read(std::string& value, const Json& json, FieldReader&) {
    // Null reads as an empty string and is no error.
    value = json.IsNull() ? "" : json.AsString();
}

Json Codec<std::string>::Write(const std::string& value, JsonForm) {
    return value;
}

void Codec<Json>::Read(Json& value, const Json& json, FieldReader&) {
    value = json;
}

Json Codec<Json>::Write(const Json& value, JsonForm) {
    return value;
}

void Codec<DateTime>::Read(DateTime& value, const Json& json, FieldReader&) {
    const auto parsed = DateTime::Parse(json.AsString());
    // Thrown before the assignment, so a bad date leaves the old one in place.
    if (!parsed) throw JsonError("expected a date", json.Line());
    value = *parsed;
}

Json Codec<DateTime>::Write(const DateTime& value, JsonForm) {
    return value.ToString();
}

void Codec<Vec2>::Read(Vec2& value, const Json& json, FieldReader& reader) {
    // Relies on the parts lying one after another in memory, in the order of the names. The other
    // callers of `ReadParts` and `WriteParts` do the same.
    ReadParts(&value.x, {"x", "y"}, json, reader);
}

Json Codec<Vec2>::Write(const Vec2& value, JsonForm) {
    return WriteParts(&value.x, {"x", "y"});
}

void Codec<Vec3>::Read(Vec3& value, const Json& json, FieldReader& reader) {
    ReadParts(&value.x, {"x", "y", "z"}, json, reader);
}

Json Codec<Vec3>::Write(const Vec3& value, JsonForm) {
    return WriteParts(&value.x, {"x", "y", "z"});
}

void Codec<Vec4>::Read(Vec4& value, const Json& json, FieldReader& reader) {
    ReadParts(&value.x, {"x", "y", "z", "w"}, json, reader);
}

Json Codec<Vec4>::Write(const Vec4& value, JsonForm) {
    return WriteParts(&value.x, {"x", "y", "z", "w"});
}

void Codec<Vec2i>::Read(Vec2i& value, const Json& json, FieldReader& reader) {
    // Starts from the present value, so that a part missing from an object is kept. Fractions are
    // accepted and rounded.
    Vec2 parts = value;
    Codec<Vec2>::Read(parts, json, reader);
    value = {RoundToInt(parts.x), RoundToInt(parts.y)};
}

Json Codec<Vec2i>::Write(const Vec2i& value, JsonForm) {
    Json json;
    // Set one by one because `WriteParts` walks floats, and these are integers.
    json.Set("x", value.x);
    json.Set("y", value.y);
    return json;
}

void Codec<Rect>::Read(Rect& value, const Json& json, FieldReader& reader) {
    ReadParts(&value.x, {"x", "y", "width", "height"}, json, reader);
}

Json Codec<Rect>::Write(const Rect& value, JsonForm) {
    return WriteParts(&value.x, {"x", "y", "width", "height"});
}

void Codec<Quat>::Read(Quat& value, const Json& json, FieldReader& reader) {
    // Parts missing from an object come from this, no rotation, and not from the present value as
    // they do for vectors.
    Vec4 parts(0, 0, 0, 1);
    if (json.IsObject()) {
        Codec<Vec4>::Read(parts, json, reader);
        // The constructor takes w first, though the parts are named and stored with w last.
        value = Quat(parts.w, parts.x, parts.y, parts.z);
        return;
    }
    // Any form but an object means three Euler angles. They fill x, y and z, and the w left over
    // is dropped by `Vec3`.
    ReadParts(&parts.x, {"x", "y", "z"}, json, reader);
    value = Euler(Vec3(parts));
}

Json Codec<Quat>::Write(const Quat& value, JsonForm form) {
    // Written as the four raw parts, which `Read` tells from angles by their being an object.
    return Codec<Vec4>::Write({value.x, value.y, value.z, value.w}, form);
}

void Codec<Color>::Read(Color& value, const Json& json, FieldReader& reader) {
    // A string is a colour by name or hex here, so "1 0 0 1" is not read as numbers; an array of
    // four is.
    if (json.IsString()) {
        value = ParseColor(json.AsString());
        return;
    }
    // All four parts are needed: [1, 0, 0] throws, and a lone 0.5 sets the alpha to 0.5 too.
    ReadParts(&value.r, {"r", "g", "b", "a"}, json, reader);
}

Json Codec<Color>::Write(const Color& value, JsonForm) {
    return WriteParts(&value.r, {"r", "g", "b", "a"});
}

} // namespace engine
