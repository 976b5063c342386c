/*
 * Trims, splits, compares, replaces and parses text byte by byte, changing the case of ASCII
 * letters only. Trim and Split return views into the caller's text, which must outlive them,
 * whereas the case and replace functions build new strings. Both parsers share ParseWhole.
 */
#include "engine/core/Strings.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {
constexpr std::string_view kBlanks = " \t\r\n";

char Lower(char c) {
    return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
}

template <class T>
std::optional<T> ParseWhole(std::string_view text) {
    text = Trim(text);
    // from_chars takes a minus but no plus, so one plus is removed here; "+-5" keeps its plus and
    // fails.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Refuses empty text, a number too large for the type, and leftovers such as the x in "12x".
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}
} // namespace

std::string_view Trim(std::string_view text) {
    const size_t first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (size_t start = 0; start < text.size();) {
        // Without a further separator the piece runs to the end of the text, and the next start
        // lies past it, which ends the loop.
        const size_t end = std::min(text.find_first_of(separators, start), text.size());
        const std::string_view piece = Trim(text.substr(start, end - start));
        if (!piece.empty()) pieces.push_back(piece);
        start = end + 1;
    }
    return pieces;
}

std::string ToLower(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        c = Lower(c);
    return result;
}

std::string ToUpper(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        c = c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
    return result;
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

bool Contains(std::string_view text, std::string_view part) {
    return text.find(part) != std::string_view::npos;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // Inserted text is not searched again: replacing "aa" by "b" in "aaa" gives "ba". An empty
    // pattern would match forever, so it leaves the text unchanged.
    for (size_t at = text.find(from); !from.empty() && at != std::string_view::npos; at = text.find(from)) {
        result.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return result.append(text);
}

std::optional<int64_t> ParseInteger(std::string_view text) {
    return ParseWhole<int64_t>(text);
}

std::optional<double> ParseNumber(std::string_view text) {
    return ParseWhole<double>(text);
}

} // namespace engine
