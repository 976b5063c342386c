#include "engine/text/TextShaper.h"

#include "engine/text/FontFace.h"
#include "engine/text/PersianNumbers.h"
#include "engine/text/TidyNumbers.h"

#include <fmt/format.h>
#include <hb.h>
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <unordered_map>

namespace engine {
namespace {

constexpr std::size_t kCacheCapacity = 4096;

// The title face has the bar of the Persian gaf beside the letter instead of over it, which breaks the word apart.
// So there a gaf is put together from a kaf and a dash.
constexpr char16_t kGaf = u'گ';
constexpr char16_t kKaf = u'ک';
constexpr char16_t kGafBar = u'–';
/// In ems, from the kaf's right end on the baseline.
const Vec2 kGafBarOffset{-0.9f, 0.57f};
/// The body face's Persian digits look small among the title face's letters.
constexpr float kTitleDigitScale = 1.22f;
/// Its zero is a speck beside them, and alone it looks like a blot.
constexpr char16_t kZero = u'۰';
constexpr float kZeroGrowth = 1.25f;
const Vec2 kZeroMiddle{0.17f, 0.3f};

/// What is known about one UTF-16 unit before shaping. A run of units that agree is shaped in one go.
struct Unit {
    const FontFace* face = nullptr;
    UScriptCode script = USCRIPT_COMMON;
    std::uint8_t bidiLevel = 0;
    bool mayBreakBefore = false;
    bool startsSentence = false;

    bool ShapesWith(const Unit& other) const {
        return face == other.face && script == other.script && bidiLevel == other.bidiLevel;
    }
};

int Length(std::u16string_view text) {
    return static_cast<int>(text.size());
}

bool IsRightToLeftLetter(char16_t unit) {
    const UCharDirection direction = u_charDirection(unit);
    return direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC;
}

void MarkDirections(std::u16string_view text, bool rightToLeft, std::vector<Unit>& units) {
    // Numbers such as "+5%" or "3/10" that stand alone read the same in every language.
    if (std::ranges::none_of(text, IsRightToLeftLetter)) return;
    UErrorCode status = U_ZERO_ERROR;
    const icu::LocalUBiDiPointer bidi(ubidi_open());
    ubidi_setPara(bidi.getAlias(), text.data(), Length(text), rightToLeft ? 1 : UBIDI_DEFAULT_LTR, nullptr, &status);
    if (U_FAILURE(status)) return;
    for (int i = 0; i < Length(text); ++i)
        units[i].bidiLevel = ubidi_getLevelAt(bidi.getAlias(), i);
}

bool IsCyrillic(char16_t unit) {
    return unit >= u'\u0400' && unit <= u'\u04ff';
}

/// Whether the word that starts at `start` belongs to the number before it: a one-letter unit, as in "19 h", or what is
/// counted in Persian, which writes its units in full.
bool IsUnitOfNumber(std::u16string_view text, size_t start) {
    if (start < 2 || text[start - 1] != u' ' || !u_isdigit(text[start - 2])) return false;
    if (IsRightToLeftLetter(text[start])) return true;
    return !u_isdigit(text[start]) && (start + 1 == text.size() || text[start + 1] == u' ');
}

bool IsSentence(std::u16string_view text) {
    while (text.ends_with(u' '))
        text.remove_suffix(1);
    if (text.empty()) return false;
    if (std::u16string_view(u"!?؟").find(text.back()) != text.npos) return true;
    // One word with a full stop is an abbreviation or a number.
    return std::u16string_view(u".…").find(text.back()) != text.npos && text.find(u' ') != text.npos;
}

void MarkBreaks(std::u16string_view text, std::vector<Unit>& units) {
    UErrorCode status = U_ZERO_ERROR;
    static const icu::LocalUBreakIteratorPointer breaks(ubrk_open(UBRK_LINE, "en", nullptr, 0, &status));
    ubrk_setText(breaks.getAlias(), text.data(), Length(text), &status);
    if (U_FAILURE(status)) return;
    int sentence = 0;
    for (int i = ubrk_next(breaks.getAlias()); i != UBRK_DONE && i < Length(text); i = ubrk_next(breaks.getAlias())) {
        units[i].mayBreakBefore = !IsUnitOfNumber(text, static_cast<size_t>(i));
        units[i].startsSentence = IsSentence(text.substr(sentence, i - sentence));
        if (units[i].startsSentence) sentence = i;
    }
}

const FontFace* ChooseFace(Font font, UChar32 character, const FontFace* previous) {
    const bool clingsToPrevious = (U_GET_GC_MASK(character) & (U_GC_M_MASK | U_GC_CF_MASK)) != 0;
    if (previous && clingsToPrevious) return previous;
    // The title face's Persian 3 and 4 can hardly be told apart.
    const auto faces = FacesOf(IsPersianNumeral(character) ? Font::Body : font);
    const auto found = std::ranges::find_if(faces, [&](const FontFace* face) { return face->HasCharacter(character); });
    return found == faces.end() ? faces.front() : *found;
}

void MarkFacesAndScripts(std::u16string_view text, Font font, std::vector<Unit>& units) {
    const FontFace* face = nullptr;
    UScriptCode script = USCRIPT_COMMON;
    for (int next = 0; next < Length(text);) {
        const int first = next;
        UChar32 character = 0;
        U16_NEXT(text.data(), next, Length(text), character);
        UErrorCode status = U_ZERO_ERROR;
        const UScriptCode own = uscript_getScript(character, &status);
        if (own != USCRIPT_COMMON && own != USCRIPT_INHERITED) script = own;
        face = ChooseFace(font, character, face);
        for (int i = first; i < next; ++i) {
            units[i].face = face;
            units[i].script = script;
        }
    }
}

void EnlargeZero(ShapedGlyph& zero, float textScale) {
    zero.offset -= kZeroMiddle * (kZeroGrowth - 1) * zero.scale * textScale;
    zero.scale *= kZeroGrowth;
}

ShapedGlyph GafBarOver(const ShapedGlyph& kaf, float textScale) {
    hb_codepoint_t dash = 0;
    hb_font_get_nominal_glyph(kaf.face->Shaper(), kGafBar, &dash);
    ShapedGlyph bar = kaf;
    bar.id = dash;
    bar.advance = 0;
    bar.offset += Vec2(kaf.advance, 0) + kGafBarOffset * textScale;
    bar.mayBreakBefore = bar.startsSentence = false;
    return bar;
}

/// Shapes the text between two line feeds.
class ParagraphShaper {
public:
    ParagraphShaper(const StyledText& styled, std::size_t start, std::size_t end, const ShapingOptions& options)
        : styled(styled),
          start(start),
          text(std::u16string_view(styled.text).substr(start, end - start)),
          units(text.size()),
          digitScale(options.font == Font::Title ? kTitleDigitScale : 1) {
        if (text.empty()) return;
        MarkDirections(text, options.rightToLeft, units);
        MarkBreaks(text, units);
        // The title face has no Cyrillic, and its slanted signs and digits look odd among upright letters.
        MarkFacesAndScripts(text, std::ranges::any_of(text, IsCyrillic) ? Font::Body : options.font, units);
    }

    ShapedParagraph Shape() {
        ShapedParagraph paragraph;
        for (int first = 0, last = 0; first < Length(text); first = last) {
            while (last < Length(text) && units[last].ShapesWith(units[first]))
                ++last;
            ShapeRun(first, last, paragraph.glyphs);
        }
        return paragraph;
    }

private:
    void ShapeRun(int first, int last, std::vector<ShapedGlyph>& glyphs) {
        const Unit& run = units[first];
        const bool backwards = run.bidiLevel % 2 == 1;
        const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> owner(hb_buffer_create(), hb_buffer_destroy);
        hb_buffer_t* buffer = owner.get();
        const bool composesGaf = run.face == FacesOf(Font::Title).front();
        std::u16string letters(text);
        if (composesGaf) std::ranges::replace(letters, kGaf, kKaf);
        hb_buffer_add_utf16(buffer, reinterpret_cast<const std::uint16_t*>(letters.data()), Length(text), first,
                            last - first);
        hb_buffer_set_direction(buffer, backwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, hb_script_from_string(uscript_getShortName(run.script), -1));
        hb_buffer_set_language(buffer, hb_language_from_string(run.script == USCRIPT_ARABIC ? "fa" : "en", -1));
        hb_shape(run.face->Shaper(), buffer, nullptr, 0);
        if (backwards) hb_buffer_reverse(buffer);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
        for (unsigned i = 0; i < count; ++i) {
            const unsigned unit = infos[i].cluster;
            const int style = styled.styleOfUnit[start + unit];
            const float ownScale = IsPersianNumeral(text[unit]) ? digitScale : 1;
            const float scale = ownScale * styled.styles[style].scale / run.face->UnitsPerEm();
            const bool startsCluster = i == 0 || infos[i - 1].cluster != unit;
            glyphs.push_back({.face = run.face,
                              .id = infos[i].codepoint,
                              .advance = static_cast<float>(positions[i].x_advance) * scale,
                              .offset = Vec2(positions[i].x_offset, positions[i].y_offset) * scale,
                              .scale = ownScale,
                              .style = style,
                              .bidiLevel = run.bidiLevel,
                              .isSpace = text[unit] == u' ',
                              .mayBreakBefore = startsCluster && units[unit].mayBreakBefore,
                              .startsSentence = startsCluster && units[unit].startsSentence});
            if (text[unit] == kZero) EnlargeZero(glyphs.back(), styled.styles[style].scale);
            if (composesGaf && startsCluster && text[unit] == kGaf)
                glyphs.push_back(GafBarOver(glyphs.back(), styled.styles[style].scale));
        }
    }

    const StyledText& styled;
    std::size_t start;
    std::u16string_view text;
    std::vector<Unit> units;
    float digitScale;
};

ShapedText Shape(std::string_view text, const ShapingOptions& options) {
    StyledText styled = options.markup ? ParseMarkup(text, options.fontSize) : PlainText(text);
    if (options.groupSeparator) styled = WithTidyNumbers(styled, *options.groupSeparator, options.blankBeforeColon);
    if (options.persianNumbers) styled = WithPersianNumbers(styled);
    for (char16_t& unit : styled.text) {
        if (unit == u'\t' || unit == u'\r') unit = u' ';
    }
    ShapedText result{{}, styled.styles, std::ranges::any_of(styled.text, IsRightToLeftLetter)};
    if (styled.text.empty()) return result;
    for (std::size_t start = 0; start <= styled.text.size();) {
        const std::size_t end = std::min(styled.text.find(u'\n', start), styled.text.size());
        result.paragraphs.push_back(ParagraphShaper(styled, start, end, options).Shape());
        start = end + 1;
    }
    return result;
}

} // namespace

std::shared_ptr<const ShapedText> ShapeText(std::string_view text, const ShapingOptions& options) {
    static std::unordered_map<std::string, std::shared_ptr<const ShapedText>> cache;
    if (cache.size() >= kCacheCapacity) cache.clear();
    auto& entry =
        cache[fmt::format("{} {} {:d}{:d}{:d}{:d} {} {}", static_cast<int>(options.font), options.fontSize,
                          options.markup, options.rightToLeft, options.persianNumbers, options.blankBeforeColon,
                          static_cast<int>(options.groupSeparator.value_or(0)), text)];
    if (!entry) entry = std::make_shared<const ShapedText>(Shape(text, options));
    return entry;
}

} // namespace engine
