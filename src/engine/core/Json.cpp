/*
 * Holds, edits and writes JSON values. One type stands for every kind: a tag says which of the
 * plain fields counts, and containers use `items`, with `keys` running beside it for objects.
 * Writing walks the tree through `Append` and `AppendItems`, which call each other and pass a
 * depth that is negative for compact output. The converting readers end in `ThrowNot` when a value
 * does not fit, so the error carries the value's line.
 */
#include "engine/core/Json.h"

#include "engine/core/Strings.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>
#include <unicode/unistr.h>

namespace engine {

namespace {
/// An object's first room, so that it does not move its members again and again as it grows.
constexpr size_t kUsualMembers = 8;

// A whole number keeps a fraction, so 3.0 gives "3.0" and is not read back as an integer; 1e+30
// becomes "1E+30". JSON has no NaN or infinity, so these bring their own quotes and go out as
// strings.
std::string NumberText(double number) {
    if (std::isnan(number)) return "\"NaN\"";
    if (std::isinf(number)) return number > 0 ? "\"Infinity\"" : "\"-Infinity\"";
    const std::string text = fmt::format("{}", number);
    return text.find_first_of(".e") == std::string::npos ? text + ".0" : ToUpper(text);
}

bool IsAscii(std::string_view text) {
    return std::ranges::all_of(text, [](char c) { return uint8_t(c) < 0x80; });
}

// Copies runs of plain characters whole and stops only at those that need an escape.
void AppendQuoted(std::string& out, std::string_view text) {
    // No reader takes bytes that are not UTF-8; they become the replacement character.
    std::string valid;
    // `text` now views `valid`, which therefore has to live outside this statement. Pure ASCII
    // skips the conversion.
    if (!IsAscii(text)) text = icu::UnicodeString::fromUTF8(text).toUTF8String(valid);
    // The two tables run in parallel: a line feed is at index 4 in the first, and index 4 in the
    // second is 'n'.
    constexpr std::string_view kSpecial = "\"\\\b\f\n\r\t";
    constexpr std::string_view kEscapes = "\"\\bfnrt";
    // Without the cast, bytes of 0x80 and above would be negative where char is signed, and would
    // pass for control characters.
    const auto isPlain = [](char c) { return uint8_t(c) >= ' ' && c != '"' && c != '\\'; };
    out += '"';
    while (!text.empty()) {
        const auto plain = size_t(std::ranges::find_if_not(text, isPlain) - text.begin());
        out += text.substr(0, plain);
        text.remove_prefix(plain);
        if (text.empty()) break;
        const char c = text.front();
        if (const size_t special = kSpecial.find(c); special != std::string_view::npos) {
            out += {'\\', kEscapes[special]};
        } else {
            out += fmt::format("\\u{:04x}", int(c));
        }
        text.remove_prefix(1);
    }
    out += '"';
}

/// A negative depth means no indentation.
void BreakLine(std::string& out, int depth) {
    if (depth >= 0) out.append("\n").append(size_t(depth) * 2, ' ');
}

void Append(std::string& out, const Json& json, int depth);

void AppendItems(std::string& out, const Json& json, int depth) {
    // Compact output hands the same negative depth all the way down, while indented output adds
    // one for each level.
    const int inner = depth < 0 ? depth : depth + 1;
    out += json.IsObject() ? '{' : '[';
    for (size_t i = 0; i < json.Size(); ++i) {
        if (i > 0) out += ',';
        BreakLine(out, inner);
        if (json.IsObject()) {
            AppendQuoted(out, json.Keys()[i]);
            out += depth < 0 ? ":" : ": ";
        }
        Append(out, json.Items()[i], inner);
    }
    // An empty container stays on one line, as {} or [].
    if (json.Size() > 0) BreakLine(out, depth);
    out += json.IsObject() ? '}' : ']';
}

void Append(std::string& out, const Json& json, int depth) {
    if (json.IsArray() || json.IsObject()) return AppendItems(out, json, depth);
    if (json.IsString()) return AppendQuoted(out, json.AsString());
    // Null is told apart first because `AsString` throws for it.
    out += json.IsNull() ? "null" : json.AsString();
}

// Being noreturn, it lets the `As` methods end without a return value.
[[noreturn]] void ThrowNot(const char* wanted, const Json& json) {
    const char* found = json.IsObject() ? "an object" : (json.IsArray() ? "a list" : "another kind of value");
    throw JsonError(fmt::format("expected {}, found {}", wanted, json.IsNull() ? "null" : found), json.Line());
}
} // namespace

Json::Json() = default;
Json::Json(std::nullptr_t) {}
// A truth value lives in `integer` as 0 or 1, where `AsBool` and `operator==` look for it.
Json::Json(bool value) : type(Type::Bool), integer(value) {}
Json::Json(int value) : type(Type::Integer), integer(value) {}
Json::Json(int64_t value) : type(Type::Integer), integer(value) {}
// Through its shortest text, so that 0.1f is written as 0.1.
Json::Json(float value) : Json(ParseNumber(fmt::format("{}", value)).value_or(value)) {}
Json::Json(double value) : type(Type::Number), number(value) {}
// Without this overload a literal would pick the bool constructor, as a pointer turns into a bool
// more readily than into a std::string.
Json::Json(const char* value) : type(Type::String), text(value) {}
Json::Json(std::string value) : type(Type::String), text(std::move(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json Json::MakeArray() {
    Json json;
    json.type = Type::Array;
    return json;
}

Json Json::MakeObject() {
    Json json;
    json.type = Type::Object;
    return json;
}

std::string Json::Dump(bool indented) const {
    std::string out;
    Append(out, *this, indented ? 0 : -1);
    return out;
}

// Any integer but 0 is true. A fractional type is refused, even 1.0, and so is any text but these
// two words.
bool Json::AsBool() const {
    if (type == Type::Bool || type == Type::Integer) return integer != 0;
    if (IsString() && EqualsIgnoreCase(text, "true")) return true;
    if (IsString() && EqualsIgnoreCase(text, "false")) return false;
    ThrowNot("true or false", *this);
}

int64_t Json::AsInteger() const {
    if (type == Type::Integer) return integer;
    // Accepts 3.0 but not 2.5. The bound lies below 2^63, about 9.22e18, so the cast cannot
    // overflow; NaN fails the first comparison and infinity the second.
    if (type == Type::Number && number == std::trunc(number) && std::abs(number) < 9e18) return int64_t(number);
    if (const auto parsed = IsString() ? ParseInteger(text) : std::nullopt) return *parsed;
    ThrowNot("a whole number", *this);
}

double Json::AsNumber() const {
    if (type == Type::Integer) return double(integer);
    if (type == Type::Number) return number;
    if (const auto parsed = IsString() ? ParseNumber(text) : std::nullopt) return *parsed;
    ThrowNot("a number", *this);
}

std::string Json::AsString() const {
    if (type == Type::String) return text;
    if (type == Type::Bool) return integer ? "true" : "false";
    if (type == Type::Integer) return std::to_string(integer);
    if (type == Type::Number) return NumberText(number);
    ThrowNot("a text", *this);
}

// A linear search. Only objects have keys, so other kinds of value give null. The pointer holds
// until members are added or removed.
const Json* Json::Find(std::string_view key) const {
    const auto found = std::ranges::find(keys, key);
    return found == keys.end() ? nullptr : &items[size_t(found - keys.begin())];
}

// Missing members share one null value, so lookups can be chained: json["a"]["b"] is null even
// when "a" is absent.
const Json& Json::operator[](std::string_view key) const {
    static const Json null;
    const Json* found = Find(key);
    return found ? *found : null;
}

Json& Json::Set(std::string key, Json value) {
    if (IsNull()) type = Type::Object;
    if (!IsObject()) ThrowNot("an object", *this);
    // A key set again keeps its place in the order and only gets the new value. `Find` returns a
    // const pointer, so its offset is used to reach the writable item.
    if (const Json* existing = Find(key)) return items[size_t(existing - items.data())] = std::move(value);
    if (items.empty()) {
        keys.reserve(kUsualMembers);
        items.reserve(kUsualMembers);
    }
    keys.push_back(std::move(key));
    // The reference is good only until the next new member, which may move the items.
    return items.emplace_back(std::move(value));
}

Json& Json::Push(Json value) {
    if (IsNull()) type = Type::Array;
    if (!IsArray()) ThrowNot("a list", *this);
    return items.emplace_back(std::move(value));
}

void Json::Remove(std::string_view key) {
    const auto found = std::ranges::find(keys, key);
    if (found == keys.end()) return;
    // The item goes first: its index comes from `found`, which erasing the key would invalidate.
    items.erase(items.begin() + (found - keys.begin()));
    keys.erase(found);
}

// Across the two number types 1 equals 1.0. Otherwise the types must match, and objects must also
// have their members in the same order. The line does not count.
bool Json::operator==(const Json& other) const {
    if (type != other.type) return IsNumber() && other.IsNumber() && AsNumber() == other.AsNumber();
    return integer == other.integer && number == other.number && text == other.text && keys == other.keys &&
           items == other.items;
}

} // namespace engine
