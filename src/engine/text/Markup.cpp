/*
 * Turns marked-up UTF-8 into UTF-16 text in which every unit carries the index of its style.
 * ParseMarkup cuts the source at its tags, OpenTags tracks which of them are in force, and Append
 * adds each stretch with the style of that moment. A tag that is unknown or has an unreadable
 * value stays in the text as written.
 */
#include "engine/text/Markup.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace engine {
namespace {

constexpr float kSmallestScale = 0.1f;
constexpr float kLargestScale = 10.0f;

// Tuned to stay readable on the interface's dark panels.
constexpr std::pair<std::string_view, std::string_view> kNamedColors[] = {
    {"white", "#ffffff"},  {"black", "#000000"},     {"red", "#ff0000"},    {"green", "#00ff00"}, {"blue", "#62a5ff"},
    {"yellow", "#ffd43b"}, {"orange", "#ffb02e"},    {"purple", "#c07bff"}, {"grey", "#9aa0b8"},  {"gray", "#9aa0b8"},
    {"cyan", "#35d0f0"},   {"lightblue", "#add8e6"}, {"magenta", "#e455e8"}};

std::optional<Color> ReadColor(std::string_view value) {
    for (const auto& [name, hex] : kNamedColors) {
        // The loop may run on after a match, since the hex value starts with # and equals none of
        // the names.
        if (name == value) value = hex;
    }
    if (!value.starts_with('#')) return std::nullopt;
    const std::optional<Color> color = Color::FromHex(value);
    return color ? ReadableColor(*color) : color;
}

std::optional<float> ReadScale(const std::string& value, float fontSize) {
    char* end = nullptr;
    const float number = std::strtof(value.c_str(), &end);
    // Refuses text that does not start with a number, NaN, which differs from itself, and a font
    // size that cannot be divided by.
    if (end == value.c_str() || number != number || fontSize <= 0) return std::nullopt;
    // At a font size of 20, "30" gives 1.5, "+10" gives 0.5 + 1 = 1.5, "-5" gives 0.75 and "150%"
    // gives 1.5. The percent sign is tested first, so "+50%" means 0.5 and not an increase.
    float scale = number / fontSize;
    if (*end == '%') {
        scale = number / 100.0f;
    } else if (value[0] == '+' || value[0] == '-') {
        scale += 1.0f;
    }
    return std::clamp(scale, kSmallestScale, kLargestScale);
}

void Append(StyledText& result, std::string_view utf8, const MarkupStyle& style) {
    if (utf8.empty()) return;
    const auto units = icu::UnicodeString::fromUTF8(icu::StringPiece(utf8.data(), static_cast<int>(utf8.size())));
    result.text.append(units.getBuffer(), static_cast<std::size_t>(units.length()));
    // Fills just the new units, with the index that the style pushed on the next line will get.
    // The order of these two lines therefore matters.
    result.styleOfUnit.resize(result.text.size(), static_cast<int>(result.styles.size()));
    result.styles.push_back(style);
}

/// The tags that are open at some point of a text.
class OpenTags {
public:
    explicit OpenTags(float fontSize) : fontSize(fontSize) {}

    /// False when `tag` is none that we know.
    bool Apply(const std::string& tag) {
        // Bold and strike are plain flags, so one closing tag ends them however often they were
        // opened. Colours and sizes nest instead, and closing one brings back the one around it.
        if (tag == "b" || tag == "/b") return Set(bold, tag == "b");
        if (tag == "s" || tag == "/s") return Set(strike, tag == "s");
        if (tag == "/color") return Pop(colors);
        if (tag == "/size") return Pop(scales);
        if (tag.starts_with('#')) return Push(colors, ReadColor(tag));
        if (tag.starts_with("color=")) return Push(colors, ReadColor(tag.substr(tag.find('=') + 1)));
        if (tag.starts_with("size=")) return Push(scales, ReadScale(tag.substr(tag.find('=') + 1), fontSize));
        return false;
    }

    MarkupStyle Style() const {
        MarkupStyle style{std::nullopt, 1.0f, bold, strike};
        if (!colors.empty()) style.color = colors.back();
        if (!scales.empty()) style.scale = scales.back();
        return style;
    }

private:
    static bool Set(bool& flag, bool value) {
        flag = value;
        return true;
    }
    template <class T>
    static bool Push(std::vector<T>& stack, const std::optional<T>& value) {
        if (value) stack.push_back(*value);
        return value.has_value();
    }
    template <class T>
    static bool Pop(std::vector<T>& stack) {
        // A closing tag with nothing open still counts as known, so it vanishes from the text.
        if (!stack.empty()) stack.pop_back();
        return true;
    }

    float fontSize;
    std::vector<Color> colors;
    std::vector<float> scales;
    bool bold = false;
    bool strike = false;
};

// Makes spelling variants equal before tags are compared: Color = "Red" becomes color=red.
std::string NormalizeTag(std::string_view tag) {
    std::string result;
    for (const char letter : tag) {
        if (letter == '"' || letter == '\'' || letter == ' ') continue;
        result += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return result;
}

} // namespace

StyledText ParseMarkup(std::string_view source, float fontSize) {
    StyledText result;
    OpenTags tags(fontSize);
    while (!source.empty()) {
        const std::size_t open = source.find('<');
        // Without a '<', open is npos and this search finds nothing either, so the loop ends and
        // the rest is added as text.
        const std::size_t close = source.find('>', open);
        if (close == std::string_view::npos) break;
        Append(result, source.substr(0, open), tags.Style());
        const std::string tag = NormalizeTag(source.substr(open + 1, close - open - 1));
        if (tag == "br") {
            Append(result, "\n", tags.Style());
        } else if (!tags.Apply(tag)) {
            // Gives out just the bracket and resumes right behind it, so a real tag further on is
            // still found. In "a < b <b>c", the first try reads "b<b", which is unknown; the next
            // one finds the bold tag.
            Append(result, "<", tags.Style());
            source.remove_prefix(open + 1);
            continue;
        }
        source.remove_prefix(close + 1);
    }
    // Adds what follows the last tag. Tags still open here need no closing.
    Append(result, source, tags.Style());
    return result;
}

StyledText PlainText(std::string_view source) {
    StyledText result;
    Append(result, source, {});
    return result;
}

Color ReadableColor(const Color& color) {
    // The comparison leaves out alpha, so a half-transparent pure red is replaced as well and
    // keeps its own alpha.
    const Color opaque = color.WithAlpha(1);
    if (opaque == Color::Red()) return Color::Rgb(0xff5d64, color.a);
    return opaque == Color::Green() ? Color::Rgb(0x7be354, color.a) : color;
}

} // namespace engine
