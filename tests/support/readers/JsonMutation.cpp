/*
 * Makes altered copies of JSON documents that still parse. `Draw` walks down from the root, child
 * by child, and returns the path of one value with a new text for it, while `ApplyTo` rebuilds the
 * document along such a path. `Sweep` floods a whole document with one extreme and cuts the result
 * into groups. Both ways look into strings that hold a JSON object, and the rebuilt object goes
 * back as a string, so the outer document keeps its form. The source document is left unchanged.
 */
#include "support/readers/JsonMutation.h"

#include "engine/core/Strings.h"

#include <algorithm>
#include <fmt/core.h>
#include <span>

namespace support {

using namespace engine;

namespace {

constexpr const char* kIntegers[] = {"0", "-1", "1", "2", "7", "40", "1000", "-50", "2147483647", "-2147483648"};
constexpr const char* kNumbers[] = {"0", "-1", "0.5", "40", "1e-9", "3e9", "1e30", "-1e30", "9223372036854775807"};
constexpr const char* kDates[] = {R"("0001-01-01T00:00:00")", R"("9999-12-31T23:59:59.9999999Z")",
                                  R"("2026-03-11T00:00:00+14:00")"};
constexpr const char* kLists[] = {"", "[]", "[null]", "[{}]"};
constexpr const char* kRecords[] = {"", "null", "{}"};
constexpr const char* kTexts[] = {R"("")", R"("{0}<b>$1\u0000")", R"("../x")", R"("NaN")", R"("-1")"};
constexpr const char* kShapes[] = {"", "null", "[]", "{}", "[null]", "[{}]", "true", "0"};
constexpr std::string_view kSelectors[] = {"type",    "key",       "category",     "gameMode",
                                           "c",       "w",         "Wave",         "Chapter",
                                           "chapter", "waveIndex", "chapterIndex", "chapter_number"};
/// Low, because a document with a value of the wrong type is refused whole.
constexpr float kChanceOfAnotherShape = 0.04f;
constexpr float kChanceToStopAtAContainer = 0.12f;

const char* AnyOf(std::span<const char* const> choices, Rng& random) {
    return choices[random.Range(0, int(choices.size()))];
}

// Only a text that begins with a brace is tried, so an array in a string stays plain text, as does
// an object that does not parse.
std::optional<Json> InnerDocument(const Json& value) {
    if (!value.IsString() || !value.AsString().starts_with('{')) return std::nullopt;
    try {
        return Json::Parse(value.AsString());
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

// Two colons are enough: "00:00:00" passes and "12:30" does not.
bool LooksLikeDate(const std::string& text) {
    return std::ranges::count(text, ':') >= 2;
}

std::string NameOfChild(const Json& parent, size_t index) {
    return parent.IsObject() ? parent.Keys()[index] : std::to_string(index);
}

// A container counts itself too: {"a":1,"b":[2,3]} gives 1 + 1 + 3 = 5.
int CountValues(const Json& value) {
    if (const std::optional<Json> inner = InnerDocument(value)) return CountValues(*inner);
    int count = 1;
    for (const Json& item : value.Items())
        count += CountValues(item);
    return count;
}

/// A big child is likelier than a small one, but not so much that long lists take all the turns.
size_t DrawChild(const Json& parent, Rng& random) {
    size_t chosen = 0;
    float total = 0;
    for (size_t i = 0; i < parent.Size(); ++i) {
        const float weight = std::sqrt(float(CountValues(parent.Items()[i])));
        total += weight;
        // One pass does the weighted draw: each child takes the place of the earlier choice with
        // the chance weight / total so far. Children of 1 and 9 values weigh 1 and 3, so the
        // second wins three times in four. The parent must have a child.
        if (random.Value() * total <= weight) chosen = i;
    }
    return chosen;
}

// Draws with repetition, so entries can be doubled, lost or moved: a list of 3 becomes one of 1 to
// 7. The list must not be empty.
Json Reordered(const Json& list, Rng& random) {
    Json other = Json::MakeArray();
    for (int count = random.Range(1, int(list.Size()) * 2 + 2); count > 0; --count)
        other.Push(list.Items()[random.Range(0, int(list.Size()))]);
    return other;
}

std::string DrawReplacement(const Json& value, Rng& random) {
    if (random.Value() < kChanceOfAnotherShape) return AnyOf(kShapes, random);
    if (value.IsNumber()) {
        // A whole number mostly stays whole, since a fraction may count as a wrong type and get
        // the document refused.
        const bool staysWhole = value.GetType() == Json::Type::Integer && random.Value() >= kChanceOfAnotherShape;
        return staysWhole ? AnyOf(kIntegers, random) : AnyOf(kNumbers, random);
    }
    if (value.IsString()) return LooksLikeDate(value.AsString()) ? AnyOf(kDates, random) : AnyOf(kTexts, random);
    if (value.IsBool()) return Json(!value.AsBool()).Dump();
    // Objects and nulls both end up here.
    if (!value.IsArray()) return AnyOf(kRecords, random);
    return value.Size() > 0 && random.Range(0, 2) == 0 ? Reordered(value, random).Dump() : AnyOf(kLists, random);
}

Json Replaced(const Json& parent, std::span<const std::string_view> path, const std::string& value) {
    if (path.empty()) return Json::Parse(value);
    // The path is passed on whole, because the string and the object inside it are one step of the
    // path.
    if (const std::optional<Json> inner = InnerDocument(parent)) return Replaced(*inner, path, value).Dump();

    Json copy = parent.IsObject() ? Json::MakeObject() : Json::MakeArray();
    bool isFound = false;
    for (size_t i = 0; i < parent.Size(); ++i) {
        const bool isOnPath = NameOfChild(parent, i) == path.front();
        isFound |= isOnPath;
        // Leaving the child out removes it; in an array the later entries move up by one.
        if (isOnPath && path.size() == 1 && value.empty()) continue;
        Json child = isOnPath ? Replaced(parent.Items()[i], path.subspan(1), value) : parent.Items()[i];
        if (parent.IsObject()) {
            copy.Set(parent.Keys()[i], std::move(child));
        } else {
            copy.Push(std::move(child));
        }
    }
    if (!isFound) throw std::invalid_argument(fmt::format("the document has no '{}'", path.front()));
    return copy;
}

// The suffix test is case-sensitive, so "rewardType" passes by its ending, while a plain "type"
// needs its place in the list.
bool SelectsARow(const std::string& name) {
    return name.ends_with("Type") || name.ends_with("Version") || std::ranges::count(kSelectors, name) > 0;
}

/// `value` with all its numbers and dates at an extreme.
Json Flooded(const Json& value, int number) {
    if (const std::optional<Json> inner = InnerDocument(value)) return Flooded(*inner, number).Dump();
    if (value.IsNumber()) return number;
    if (value.IsString() && LooksLikeDate(value.AsString())) return Json::Parse(kDates[number > 0 ? 1 : 0]);
    // Plain texts, booleans, nulls and empty containers stay as they are.
    if (value.Size() == 0) return value;

    Json copy = value.IsObject() ? Json::MakeObject() : Json::MakeArray();
    for (size_t i = 0; i < value.Size(); ++i) {
        const Json& child = value.Items()[i];
        if (value.IsObject()) {
            // A selecting key keeps its whole child, nested numbers included.
            copy.Set(value.Keys()[i], SelectsARow(value.Keys()[i]) ? child : Flooded(child, number));
        } else {
            copy.Push(Flooded(child, number));
        }
    }
    return copy;
}

} // namespace

std::vector<std::vector<JsonMutation>> JsonMutation::Sweep(const Json& document, int number) {
    const Json flooded = Flooded(document, number);
    // Group 0 is the whole document and group 1 gathers the loose values, even if there are none.
    // Records follow from group 2.
    std::vector<std::vector<JsonMutation>> groups{{{"", flooded.Dump()}}, {}};
    for (size_t i = 0; i < document.Size(); ++i) {
        const Json& record = document.Items()[i];
        const JsonMutation mutation{NameOfChild(document, i), flooded.Items()[i].Dump()};
        // A record that the flood did not change would only repeat the intact document.
        if (mutation.value == record.Dump()) continue;
        // For {"gold":5,"items":[1]}, `gold` joins group 1 and `items` gets a group of its own. An
        // empty container is loose as well.
        const bool isLoose = record.Size() == 0 && !InnerDocument(record);
        (isLoose ? groups[1] : groups.emplace_back()).push_back(mutation);
    }
    return groups;
}

JsonMutation JsonMutation::Draw(const Json& document, Rng& random) {
    // The root cannot be removed, so the first, empty shape is left out.
    if (document.Size() == 0) return {"", AnyOf(std::span(kShapes).subspan(1), random)};
    const size_t index = DrawChild(document, random);
    const Json child = InnerDocument(document.Items()[index]).value_or(document.Items()[index]);
    const std::string name = NameOfChild(document, index);
    // Stopping early now and then replaces a whole container; otherwise the walk ends at a value
    // without children.
    if (child.Size() == 0 || random.Value() < kChanceToStopAtAContainer) return {name, DrawReplacement(child, random)};

    const JsonMutation inner = Draw(child, random);
    return {name + "/" + inner.path, inner.value};
}

Json JsonMutation::ApplyTo(const Json& document) const {
    // The root needs a path without any names, as `Replaced` stops only when none are left.
    return Replaced(document, path.empty() ? std::vector<std::string_view>() : Split(path, "/"), value);
}

} // namespace support
