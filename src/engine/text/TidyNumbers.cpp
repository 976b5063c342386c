#include "engine/text/TidyNumbers.h"

#include <unicode/uchar.h>

#include <string_view>

namespace engine {
namespace {

constexpr size_t kGroupSize = 3;

bool IsOneOf(std::u16string_view units, char16_t unit) {
    return units.find(unit) != std::u16string_view::npos;
}

bool IsBlank(char16_t unit) {
    return unit == u' ' || unit == u'\u00A0';
}

class Writer {
public:
    Writer(const StyledText& source, char16_t groupSeparator, bool blankBeforeColon)
        : source(source), text(source.text), groupSeparator(groupSeparator), blankBeforeColon(blankBeforeColon) {
        written.styles = source.styles;
    }

    StyledText Write() {
        while (next < text.size()) {
            if (IsCountSign()) {
                written.Add(u'x', StyleOf(next));
                next = AfterBlank(next + 1);
                WriteDigits(true);
            } else if (IsBlankBeforeColon() || IsBlankBesideSlash()) {
                ++next;
            } else if (LacksBlankBeforeColon()) {
                written.Add(u'\u00A0', StyleOf(next));
                written.Add(text[next], StyleOf(next));
                ++next;
            } else if (u_isdigit(text[next])) {
                WriteDigits(next == 0 || !IsPartOfWordOrTime(text[next - 1]));
            } else {
                written.Add(text[next], StyleOf(next));
                ++next;
            }
        }
        return std::move(written);
    }

private:
    char16_t At(size_t index) const { return index < text.size() ? text[index] : u'\0'; }
    int StyleOf(size_t index) const { return source.styleOfUnit[index]; }
    size_t AfterBlank(size_t index) const { return IsBlank(At(index)) ? index + 1 : index; }

    static bool IsPartOfWordOrTime(char16_t unit) { return u_isalpha(unit) || IsOneOf(u".,:-٫٬", unit); }

    /// Whether an "x" that counts something is next, as in "x 3", and not one between two sides, as in "3 x 4".
    bool IsCountSign() const {
        if (!IsOneOf(u"xX×", text[next]) || !u_isdigit(At(AfterBlank(next + 1)))) return false;
        if (next == 0) return true;
        const char16_t before = text[next - 1];
        return !u_isalnum(before) && !(IsBlank(before) && next > 1 && u_isdigit(text[next - 2]));
    }

    /// As in "Left : 3".
    bool IsBlankBeforeColon() const {
        return !blankBeforeColon && IsBlank(text[next]) && At(next + 1) == u':' && IsBlank(At(next + 2));
    }
    bool LacksBlankBeforeColon() const {
        return blankBeforeColon && text[next] == u':' && IsBlank(At(next + 1)) && next > 0 && u_isalpha(text[next - 1]);
    }

    /// As in "10" or "1.9M".
    bool IsEndOfNumber(size_t index) const {
        return u_isdigit(At(index)) || (index > 0 && IsOneOf(u"kM", At(index)) && u_isdigit(At(index - 1)));
    }

    /// As in "3 / 10".
    bool IsBlankBesideSlash() const {
        if (!IsBlank(text[next]) || next == 0) return false;
        const size_t slash = text[next - 1] == u'/' ? next - 1 : next + 1;
        const size_t before = slash > 0 && IsBlank(text[slash - 1]) ? slash - 2 : slash - 1;
        return At(slash) == u'/' && IsEndOfNumber(before) && u_isdigit(At(AfterBlank(slash + 1)));
    }

    void WriteDigits(bool isAmount) {
        size_t end = next;
        while (u_isdigit(At(end)))
            ++end;
        const bool isWhole = !IsOneOf(u":-", At(end)) && !(IsOneOf(u".,٫٬", At(end)) && u_isdigit(At(end + 1)));
        const bool isPadded = end - next == 2 && u_charDigitValue(text[next]) == 0;
        if (isAmount && isWhole && isPadded) ++next;

        // A store's price has a decimal point in every language: "1299.99" must not become "1.299.99".
        const bool hasDecimals = At(end) == groupSeparator && u_isdigit(At(end + 1));
        const bool isGrouped = isAmount && end - next > kGroupSize && !hasDecimals && !IsOneOf(u":-", At(end));
        for (size_t first = next; next < end; ++next) {
            if (isGrouped && next > first && (end - next) % kGroupSize == 0) written.Add(groupSeparator, StyleOf(next));
            written.Add(text[next], StyleOf(next));
        }
        if (IsBlank(At(next)) && IsOneOf(u"%٪", At(next + 1))) ++next;
        if (At(next) == u'k' && !u_isalnum(At(next + 1))) {
            written.Add(u'K', StyleOf(next));
            ++next;
        }
        const bool hasUnitOfTime = IsOneOf(u"dhms", At(next)) && !u_isalnum(At(next + 1));
        if (hasUnitOfTime) written.Add(u'\u00A0', StyleOf(next));
    }

    const StyledText& source;
    std::u16string_view text;
    char16_t groupSeparator;
    bool blankBeforeColon;
    size_t next = 0;
    StyledText written;
};

} // namespace

StyledText WithTidyNumbers(const StyledText& source, char16_t groupSeparator, bool blankBeforeColon) {
    return Writer(source, groupSeparator, blankBeforeColon).Write();
}

} // namespace engine
