#include "engine/text/PersianNumbers.h"

#include <unicode/uchar.h>

#include <string_view>

namespace engine {
namespace {

constexpr char16_t kPercent = u'٪';
constexpr char16_t kTimes = u'×';
constexpr char16_t kDecimalPoint = u'٫';
constexpr char16_t kGroupSeparator = u'٬';
constexpr char16_t kNoBreakSpace = u'\u00A0';
constexpr char16_t kIsolate = u'\u2066';
constexpr char16_t kEndIsolate = u'\u2069';

bool IsOneOf(std::u16string_view units, char16_t unit) {
    return units.find(unit) != std::u16string_view::npos;
}

bool IsCurrency(char16_t unit) {
    return u_charType(unit) == U_CURRENCY_SYMBOL;
}

bool IsPercent(char16_t unit) {
    return unit == u'%' || unit == kPercent;
}

std::u16string_view ScaleWord(char16_t letter) {
    if (letter == u'k' || letter == u'K') return u"هزار";
    return letter == u'M' ? std::u16string_view(u"میلیون") : std::u16string_view();
}

char16_t Translate(char16_t unit) {
    if (unit >= u'0' && unit <= u'9') return static_cast<char16_t>(u'۰' + (unit - u'0'));
    if (unit == u'.') return kDecimalPoint;
    return unit == u',' ? kGroupSeparator : unit;
}

class Writer {
public:
    explicit Writer(const StyledText& source) : source(source), text(source.text) { written.styles = source.styles; }

    StyledText Write() {
        while (next < text.size()) {
            if (const size_t digits = FirstDigit(); digits < text.size()) {
                WriteNumber(digits);
            } else {
                Put(text[next], next);
                ++next;
            }
        }
        return std::move(written);
    }

private:
    char16_t At(size_t index) const { return index < text.size() ? text[index] : u'\0'; }
    bool IsDigit(size_t index) const { return u_isdigit(At(index)); }

    /// Where the digits begin of a number that starts at `next`, after its signs. The text's end when there is none.
    size_t FirstDigit() const {
        size_t first = next;
        const bool followsWord = next > 0 && u_isalnum(text[next - 1]);
        while (IsCurrency(At(first)) || (!followsWord && IsOneOf(u"+-<x", At(first))))
            ++first;
        return IsDigit(first) ? first : text.size();
    }

    size_t EndOfDigits(size_t index) const {
        while (IsDigit(index) || (IsOneOf(u".,٫٬", At(index)) && IsDigit(index + 1)))
            ++index;
        return index;
    }

    /// The end of the percent sign or currency that belongs to the number.
    size_t EndOfUnit(size_t index) const {
        const size_t unit = At(index) == kNoBreakSpace || At(index) == u' ' ? index + 1 : index;
        return IsPercent(At(unit)) || IsCurrency(At(unit)) ? unit + 1 : index;
    }

    /// The word in place of the letter for thousands or millions.
    void WriteScale() {
        const std::u16string_view word = ScaleWord(At(next));
        if (word.empty() || u_isalpha(At(next + 1))) return;
        Put(kNoBreakSpace, next);
        for (const char16_t letter : word)
            Put(letter, next);
        ++next;
    }

    void WriteNumber(size_t digits) {
        const size_t unit = EndOfDigits(digits);
        const size_t end = EndOfUnit(unit);
        const bool isPercentage = end > unit && IsPercent(text[end - 1]);
        const bool hasCompany = digits > next || end > unit;

        if (hasCompany) Put(kIsolate, next);
        for (size_t i = next; i < digits; ++i)
            Put(text[i] == u'x' ? kTimes : text[i], i);
        if (isPercentage) Put(kPercent, end - 1);
        for (size_t i = digits; i < unit; ++i)
            Put(Translate(text[i]), i);
        for (size_t i = unit; i < end && !isPercentage; ++i)
            Put(text[i], i);
        if (hasCompany) Put(kEndIsolate, end - 1);
        next = end;
        WriteScale();
    }

    void Put(char16_t unit, size_t origin) { written.Add(unit, source.styleOfUnit[origin]); }

    const StyledText& source;
    std::u16string_view text;
    size_t next = 0;
    StyledText written;
};

} // namespace

StyledText WithPersianNumbers(const StyledText& source) {
    return Writer(source).Write();
}

bool IsPersianNumeral(char32_t character) {
    return (character >= U'۰' && character <= U'۹') || character == kPercent || character == kTimes ||
           character == kDecimalPoint || character == kGroupSeparator;
}

} // namespace engine
