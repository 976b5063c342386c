/*
 * Turns JSON text into a `Json` tree. The nlohmann parser pulls characters through an iterator
 * that counts lines, and reports each value to `Builder`, which stamps it with the current line
 * and stores it in the innermost open container. Both share the builder's `line`, so the builder
 * must outlive the parse. Bad input leaves as a `JsonError`.
 */
#include "engine/core/Json.h"

#include <nlohmann/json.hpp>

namespace engine {

namespace {
// 64 containers may be open at once; opening a 65th throws.
constexpr size_t kMaxDepth = 64;

/// Counts the lines that the parser has read past.
struct LineCountingIterator {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char& operator*() const { return *at; }
    LineCountingIterator& operator++() {
        // A line feed counts once the character after it is read, as the parser looks one past a number's end.
        *line += std::exchange(afterLineFeed, *at++ == '\n');
        return *this;
    }
    bool operator==(const LineCountingIterator& other) const { return at == other.at; }

    const char* at;
    // Points outside the iterator, so that copies made by the parser add to the same count.
    int* line;
    bool afterLineFeed = false;
};

class Builder final : public nlohmann::json::json_sax_t {
public:
    bool null() override { return Add(Json()); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(int64_t value) override { return Add(value); }
    // A value above INT64_MAX does not fit an integer and becomes a double, which may round it.
    bool number_unsigned(uint64_t value) override {
        return value > INT64_MAX ? Add(double(value)) : Add(int64_t(value));
    }
    bool number_float(double value, const std::string&) override { return Add(value); }
    bool string(std::string& value) override { return Add(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Json::MakeObject()); }
    bool start_array(size_t) override { return Open(Json::MakeArray()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    // The key comes before its value, so it waits here until `Store` takes it. A nested object
    // takes its own key on opening, before its members' keys arrive.
    bool key(std::string& name) override {
        pendingKey = std::move(name);
        return true;
    }
    // The parser's own message quotes the text, which may hold a secret.
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) override {
        throw JsonError("this is not valid JSON", line);
    }

    Json root;
    int line = 1;

private:
    Json& Store(Json value) {
        value.SetLine(line);
        // With nothing open this is the outermost value.
        if (open.empty()) return root = std::move(value);
        Json& parent = *open.back();
        // A repeated key replaces the earlier value, as `Set` does.
        return parent.IsObject() ? parent.Set(std::move(pendingKey), std::move(value)) : parent.Push(std::move(value));
    }
    bool Add(Json value) {
        Store(std::move(value));
        return true;
    }
    bool Open(Json container) {
        if (open.size() == kMaxDepth) throw JsonError("the JSON is nested too deeply", line);
        open.push_back(&Store(std::move(container)));
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    // Pointers from the root down to the innermost container. They stay valid because only the
    // last one receives values: its growing list can move closed siblings, but no container that
    // is still open.
    std::vector<Json*> open;
    std::string pendingKey;
};
} // namespace

Json Json::Parse(std::string_view text) {
    Builder builder;
    const LineCountingIterator begin{text.data(), &builder.line};
    const LineCountingIterator end{text.data() + text.size(), &builder.line};
    // Anything but white space or comments after the value is an error.
    constexpr bool kStrict = true;
    constexpr bool kIgnoreComments = true;
    nlohmann::json::sax_parse(begin, end, &builder, nlohmann::json::input_format_t::json, kStrict, kIgnoreComments);
    // A member is not moved by itself on return; without this the whole tree would be copied.
    return std::move(builder.root);
}

} // namespace engine
