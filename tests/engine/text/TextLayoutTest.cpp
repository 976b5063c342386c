/*
 * Checks the way of a text from markup to placed glyphs. ParseMarkup turns tags into styles, the
 * number passes rewrite digits and signs, ShapeText picks faces and glyphs, and LayOutText breaks,
 * shrinks and places them. Each stage is tested on its own output, so a failure points at the
 * stage that caused it. No engine fixture is needed.
 */
#include "engine/text/TextLayout.h"

#include "engine/text/FontFace.h"
#include "engine/text/PersianNumbers.h"
#include "engine/text/TidyNumbers.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace engine {
namespace {

// Gives the glyph ids in the order in which they stand in the line. The box is far larger than the
// texts used here, so they stay on one line and two results can be compared directly.
std::vector<uint32_t> LeftToRight(std::string_view text, ShapingOptions options = {}) {
    const auto shaped = ShapeText(text, options);
    std::vector<uint32_t> ids;
    for (const PlacedGlyph& placed : LayOutText(*shaped, {{1000, 1000}}).glyphs)
        ids.push_back(placed.glyph->id);
    return ids;
}

// A tag that is understood disappears, as does a closing tag without an opening one. An unknown
// colour, an empty size and a lone bracket stay as text, so a player still sees what was written.
TEST(Markup, KeepsWhatIsNoTag) {
    const std::pair<const char*, std::u16string> cases[] = {{"a<b>b</b><s>c", u"abc"},
                                                            {"1 < 2 <b>and</b> 3 > 2", u"1 < 2 and 3 > 2"},
                                                            {"<color=nope>x", u"<color=nope>x"},
                                                            {"a</color></size>b<br>c<", u"ab\nc<"},
                                                            {"<size=>x<>", u"<size=>x<>"}};
    for (const auto& [source, expected] : cases)
        EXPECT_EQ(ParseMarkup(source, 40).text, expected) << source;
}

TEST(Markup, TagsNestAndLastToTheEndWhenUnclosed) {
    // The 40 is the size that the styles are relative to: size=20 gives a scale of 0.5, while 150%
    // gives 1.5.
    const StyledText text = ParseMarkup("a<color=#FF0000><size=20>b<color=\"white\">c</color></size><size=150%>d", 40);
    const auto styleOf = [&](int unit) { return text.styles[text.styleOfUnit[unit]]; };
    EXPECT_FALSE(styleOf(0).color);
    EXPECT_EQ(styleOf(1).scale, 0.5f);
    EXPECT_EQ(styleOf(2).color, Color::White());
    // The inner colour wins while it is open. Its closing tag brings back the red, which was never
    // closed and so still holds for the last letter.
    EXPECT_EQ(styleOf(3).color, ReadableColor(Color::Red()));
    EXPECT_EQ(styleOf(3).scale, 1.5f);
}

TEST(TextShaper, EveryLanguageFindsItsLetters) {
    for (const Font font : {Font::Body, Font::Title}) {
        for (const uint32_t id : LeftToRight("Größe œuf Башня ёж پژوهشگر ۱۲۳ ×…•€₽★✓", {font}))
            EXPECT_NE(id, 0u);
    }
}

TEST(TextShaper, PersianJoinsAndRunsFromTheRightWithNumbersInOrder) {
    // In the middle of a word the letter takes a joined form, which is another glyph than the
    // letter alone.
    EXPECT_NE(LeftToRight("ممم")[1], LeftToRight("م")[0]);
    // A colour change inside a word must not break the joins.
    EXPECT_EQ(LeftToRight("م<color=red>م</color>م"), LeftToRight("ممم"));

    const ShapingOptions persian{.rightToLeft = true, .persianNumbers = true};
    const std::vector<uint32_t> number = LeftToRight("۱۲");
    const std::vector<uint32_t> sentence = LeftToRight("موج 12", persian);
    // The sentence runs from the right, so its number is leftmost, but the digits within it keep
    // their order.
    EXPECT_EQ(std::vector(sentence.begin(), sentence.begin() + 2), number);
    // The first glyph is the invisible one that holds the number together.
    EXPECT_EQ(LeftToRight("+5", persian)[1], LeftToRight("+").front());
}

/// What is drawn of a glyph between two heights, in ems and pixels.
int InkBetween(const GlyphBitmap& glyph, float bottom, float top) {
    int ink = 0;
    for (int row = 0; row < glyph.height; ++row) {
        // The glyphs are drawn at 100 pixels to the em. Row 0 lies at the glyph's top and rows
        // count downwards, so height falls as the row rises.
        const float height = static_cast<float>(glyph.top - row) / 100;
        // The lower bound is left out and the upper one kept, so two bands that meet do not count
        // a row twice.
        if (height <= bottom || height > top) continue;
        for (int x = 0; x < glyph.width; ++x)
            ink += glyph.coverage[row * glyph.width + x];
    }
    // Coverage goes up to 255 for a full pixel, so this is the area in whole pixels.
    return ink / 255;
}

TEST(FontFace, TheThreeDotsOfAPehAreLargeAndPointDownInAllItsForms) {
    // The letter alone gives its isolated form, and three in a row give the initial, middle and
    // final ones.
    for (const char* word : {"پ", "پپپ"}) {
        for (const ShapedGlyph& form : ShapeText(word, {})->paragraphs[0].glyphs) {
            const GlyphBitmap drawn = form.face->Rasterize(form.id, 100);
            const float lowest = static_cast<float>(drawn.top - drawn.height) / 100;
            // Halves the space that the dots take below the baseline; with a lowest point of -0.30
            // the middle is -0.18. Two dots above one put clearly more ink in the upper half.
            const float middle = (lowest - 0.06f) / 2;
            EXPECT_GT(InkBetween(drawn, lowest, -0.03f), 330) << word;
            EXPECT_GT(InkBetween(drawn, middle, -0.03f), 1.5f * InkBetween(drawn, lowest, middle)) << word;
        }
    }
}

TEST(PersianNumbers, StayInOnePieceWithTheirSigns) {
    const std::pair<const char*, std::u16string> cases[] = {
        {"موج 12: 1,250.5", u"موج ۱۲: ۱٬۲۵۰٫۵"},
        {"52% or 5 %.", u"\u2066٪۵۲\u2069 or \u2066٪۵\u2069."},
        {"+3.5 1-4 a-5", u"\u2066+۳٫۵\u2069 ۱-۴ a-۵"},
        {"فقط $9.99 (12,99 €)", u"فقط \u2066$۹٫۹۹\u2069 (\u2066۱۲٬۹۹ €\u2069)"},
        {"1.4k, x3M 2 km - 3x4", u"۱٫۴\u00A0هزار, \u2066×۳\u2069\u00A0میلیون ۲ km - ۳x۴"}};
    for (const auto& [source, written] : cases)
        EXPECT_EQ(WithPersianNumbers(PlainText(source)).text, written) << source;
}

TEST(TidyNumbers, GiveEveryNumberOneLook) {
    // Only what is surely a count is changed. Clock times, versions, dates and codes such as A1000
    // keep their digits, and spaces round a slash close up only between numbers.
    const std::pair<const char*, std::u16string> cases[] = {
        {"X 1200, ×3, Open X5", u"x1,200, x3, Open x5"},
        {"3 x 4 max 6x 2", u"3 x 4 max 6x 2"},
        {"1,200 % of 26 %, 1.4k of 5 km", u"1,200% of 26%, 1.4K of 5 km"},
        {"01 h 00m, 05:30, v1.0.02, 00:00:07", u"1 h 0\u00A0m, 05:30, v1.0.02, 00:00:07"},
        {"0/2000 2849.34 1234567 1,000", u"0/2,000 2,849.34 1,234,567 1,000"},
        {"2026-12-26 A1000", u"2026-12-26 A1000"},
        {"Left : 3, a: 1:2", u"Left: 3, a: 1:2"},
        {"Level 3 / 10, 0 /2000, air / ground", u"Level 3/10, 0/2,000, air / ground"},
        {"1.9M / 2.4M, 1.4k / 2000, 5 km / 2", u"1.9M/2.4M, 1.4K/2,000, 5 km / 2"}};
    for (const auto& [source, written] : cases)
        EXPECT_EQ(WithTidyNumbers(PlainText(source), u',').text, written) << source;
    // Here the point is the grouping mark. A number that already has one for its decimals is left
    // alone, since grouping it would give 1.299.99.
    EXPECT_EQ(WithTidyNumbers(PlainText("1299.99 €, 1299"), u'.').text, u"1299.99 €, 1.299");
    EXPECT_EQ(WithTidyNumbers(PlainText("Total: 3, a : 4"), u'\u202F', true).text, u"Total\u00A0: 3, a : 4");
}

TEST(TextShaper, RussianTitlesTakeTheirSignsFromTheFaceOfTheirLetters) {
    const ShapingOptions title{.font = Font::Title};
    // Takes the face of the last glyph, which is the exclamation mark where there is one.
    const auto faceOf = [&](const char* text) { return ShapeText(text, title)->paragraphs[0].glyphs.back().face; };
    EXPECT_EQ(faceOf("Победа!"), faceOf("Победа"));
    EXPECT_NE(faceOf("Победа!"), faceOf("Victory!"));
}

TEST(TextShaper, KeepsANumberWithItsUnit) {
    // Writes a dot for each glyph and a bar before those that may start a line. In "in 19 h 59"
    // the space after 19 gets no bar, while "to" is no unit and may be parted from its number.
    const auto breaksOf = [](std::string_view text) {
        std::string marked;
        for (const ShapedGlyph& glyph : ShapeText(text, {})->paragraphs[0].glyphs)
            marked += glyph.mayBreakBefore ? "|." : ".";
        return marked;
    };
    EXPECT_EQ(breaksOf("in 19 h 59"), "...|.....|..");
    EXPECT_EQ(breaksOf("2 to 3"), "..|...|.");
    EXPECT_EQ(std::ranges::count(breaksOf("۲۳ ساعت ۵۹ دقیقه"), '|'), 1);
}

TEST(TextLayout, WrapsThenShrinksThenOverflows) {
    const auto text = ShapeText("Lightning leaps between enemies", {});
    // Letters start at size 40 and may shrink to 20. A wider box needs no break, a narrower one
    // wraps first, and the size drops only when wrapping is not enough.
    const auto layOut = [&](Vec2 size) { return LayOutText(*text, {size, 40, 20}); };

    EXPECT_EQ(layOut({1000, 50}).lineCount, 1);
    const TextLayout wrapped = layOut({400, 200});
    EXPECT_EQ(wrapped.lineCount, 2);
    EXPECT_EQ(wrapped.fontSize, 40);

    const TextLayout shrunk = layOut({150, 400});
    EXPECT_LT(shrunk.fontSize, 40);
    // A single word is too wide at 40, so the size falls just until that word fills the box.
    EXPECT_NEAR(shrunk.size.x, 150, 2);
    EXPECT_FALSE(shrunk.overflows);

    EXPECT_TRUE(layOut({150, 30}).overflows);
    EXPECT_FALSE(LayOutText(*ShapeText("", {}), {}).overflows);
}

TEST(TextLayout, LinesAreEvenAndSentencesStartThem) {
    const auto shareOfFirstLine = [](const char* words) {
        const auto text = ShapeText(words, {});
        const float oneLine = MeasureText(*text, {.fontSize = 40, .wrap = false}).x;
        // A box of 95 percent of the full width forces a second line, and equal largest and
        // smallest sizes rule out shrinking instead.
        const TextLayout layout = LayOutText(*text, {{oneLine * 0.95f, 200}, 40, 40, true, 1, {0, 0.5f}});
        EXPECT_EQ(layout.lineCount, 2) << words;
        const auto isFirstLine = [&](const PlacedGlyph& glyph) { return glyph.pen.y == layout.glyphs.front().pen.y; };
        return std::ranges::count_if(layout.glyphs, isFirstLine) / static_cast<float>(layout.glyphs.size());
    };
    EXPECT_NEAR(shareOfFirstLine("tower tower tower tower"), 0.5f, 0.01f);
    // "Oh no!" is 6 of 38 characters, so the break after the sentence is preferred to even lines.
    // The point after a number, as in the next case, ends no sentence.
    EXPECT_NEAR(shareOfFirstLine("Oh no! Tap this card to build a tower."), 0.15f, 0.05f);
    EXPECT_NEAR(shareOfFirstLine("12. Sourwater Bog of old"), 0.5f, 0.15f);
}

TEST(TextLayout, NarrowsItsLettersBeforeTheyGetTooSmallToRead) {
    const auto text = ShapeText("Sprengmeister", {});
    const float readableWidth = MeasureText(*text, {.fontSize = 30, .wrap = false}).x;
    const struct {
        float room, fontSize, condensing;
    } cases[] = {{1.2f, 36, 1}, {0.9f, 30, 0.9f}, {0.6f, 22.5f, 0.8f}};
    for (const auto& [room, fontSize, condensing] : cases) {
        const Vec2 size(readableWidth * room, 100);
        const TextLayout layout = LayOutText(*text, {size, 40, 20, true, 1, Vec2(0.5f), 30});
        EXPECT_NEAR(layout.fontSize, fontSize, 0.2f) << room;
        EXPECT_NEAR(layout.condensing, condensing, 0.01f) << room;
        EXPECT_NEAR(layout.size.x, size.x, 2) << room;
        // The pens have to move closer together along with the letters.
        EXPECT_LT(layout.glyphs.back().pen.x, size.x) << room;
        EXPECT_FALSE(layout.overflows) << room;
    }
}

} // namespace
} // namespace engine
