/*
 * Converts between UTF-8, code points and UTF-16, with ICU doing the decoding, encoding and case
 * mapping.
 */
#include "foundation/text/Utf8.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

namespace foundation::Utf8 {

std::u32string Decode(std::string_view text) {
    const auto unicode = icu::UnicodeString::fromUTF8(text);
    std::u32string codePoints;
    // Steps by code point, since a character above U+FFFF takes two units of ICU's string.
    for (int i = 0; i < unicode.length(); i = unicode.moveIndex32(i, 1))
        codePoints += unicode.char32At(i);
    return codePoints;
}

std::string Encode(std::u32string_view codePoints) {
    icu::UnicodeString unicode;
    for (char32_t codePoint : codePoints)
        unicode.append(static_cast<UChar32>(codePoint));
    std::string text;
    return unicode.toUTF8String(text);
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (const char32_t point : Decode(text)) {
        if (point < 0x10000) {
            units += static_cast<char16_t>(point);
        } else {
            // Splits into a surrogate pair, ten bits each: U+1F600 leaves 0xF600, which gives
            // 0xD83D and 0xDE00.
            units += static_cast<char16_t>(0xD800 + ((point - 0x10000) >> 10));
            units += static_cast<char16_t>(0xDC00 + (point & 0x3FF));
        }
    }
    return units;
}

std::string ToUpperCase(std::string_view text) {
    std::string upper;
    // The root locale keeps language rules out, such as the Turkish dotted capital I.
    return icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale::getRoot()).toUTF8String(upper);
}

} // namespace foundation::Utf8
