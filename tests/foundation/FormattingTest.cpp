/*
 * Pins the exact text that the number, time, price and string helpers return, mostly as tables of
 * input and expected output. Amounts, figures and remaining times depend on the selected language,
 * which Speak changes for the rest of a test. The text helper tests select no language and run
 * without the fixture.
 */
#include "foundation/Errors.h"
#include "foundation/text/Figures.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/text/StringTables.h"
#include "support/PlayerFixture.h"

namespace foundation {
namespace {

using namespace NumberUtils;
using namespace StringHelper;

class FormattingTest : public support::PlayerFixture {
protected:
    // Sets the string tables and the profile together, so that the two name the same language.
    static void Speak(const std::string& language) {
        StringTables::SetSelectedLocale(language);
        data::CurrentProfile().localizationId = language;
    }
};

TEST_F(FormattingTest, AbbreviatesAmountsAndRoundsHalvesAway) {
    // The flag allows the k form: 1500 gives 1.5k with it and 1,500 without. The unit is chosen
    // before rounding, so 999,999.6 stays below the M form and still reads 1,000,000. An exact
    // 2000 drops its decimal, while 1,999,999 is rounded to 2.0M and keeps it. Minus 0.2 loses its
    // sign along with its value.
    const std::tuple<double, bool, const char*> cases[] = {
        {950, true, "950"},         {1500, false, "1,500"},          {1500, true, "1.5k"},
        {2000, true, "2k"},         {1'000'000, false, "1M"},        {1'250'000, false, "1.3M"},
        {1'999'999, false, "2.0M"}, {999'999.6, false, "1,000,000"}, {2.5, false, "3"},
        {-0.2, false, "0"},         {-1234.5, true, "-1,235"},       {3e15, false, "3,000,000,000M"}};
    for (const auto& [amount, thousands, text] : cases)
        EXPECT_EQ(FormatAmount(amount, thousands), text);
    EXPECT_EQ(FormatAmount(" 12,500 ", true), "12.5k");
    EXPECT_EQ(FormatAmount("abc"), "abc");
    EXPECT_EQ(FormatAmountIncludeHoundred(1150), "1.2k");
    // The nearest float to 1.005 lies slightly below it, so rounding its exact binary value would
    // give 1.00.
    EXPECT_EQ(FormatNumberTwoDecimal(1.005f), "1.01");
    EXPECT_EQ(FormatNumberTwoDecimal(2), "2");
    // The K form cuts off instead of rounding: 1,234,567 gives 1,234K, not 1,235K.
    EXPECT_EQ(FormatNumber(9999) + " " + FormatNumber(12'345) + " " + FormatNumber(1'234'567), "9,999 12.3K 1,234K");
}

TEST_F(FormattingTest, EachLanguageHasItsSeparatorsDigitsAndUnitWords) {
    // 53 hours are 2 days and 5 hours. French groups with a narrow no-break space and Russian with
    // a no-break space; Persian changes the digits of amounts but not those of remaining times.
    const std::array<const char*, 4> cases[] = {{"en", "12,345", "1.5M", "2 d 05 h"},
                                                {"fr", "12\u202F345", "1,5M", "2 j 05 h"},
                                                {"de", "12.345", "1,5M", "2 T 05 h"},
                                                {"ru", "12\u00A0345", "1,5M", "2 д 05 ч"},
                                                {"fa", "۱۲٬۳۴۵", "۱٫۵M", "2 روز 05 ساعت"}};
    for (const auto& [language, grouped, abbreviated, remaining] : cases) {
        Speak(language);
        EXPECT_EQ(FormatAmount(12'345), grouped);
        EXPECT_EQ(FormatAmount(1'500'000), abbreviated);
        EXPECT_EQ(GetRemainingTimeString(TimeSpan::FromHours(53)), remaining);
        // The no-break space keeps the number on the same line as the word before it.
        EXPECT_THAT(Messages::GetUnlockAtChapter(12), testing::HasSubstr("\u00A012"));
    }
    // Relies on the loop having ended with Persian; the slash stays as it is.
    EXPECT_EQ(FormatLocalizeNumber("3/10"), "۳/۱۰");
}

TEST_F(FormattingTest, RemainingTimeShowsItsTwoLargestUnits) {
    // Negative time counts as zero, and 4.6 seconds round to 5. The second unit is shown even when
    // it is zero, as in 01 h 00 m.
    const std::pair<double, const char*> cases[] = {
        {-32'403, "00 s"}, {4.6, "05 s"}, {59, "59 s"}, {61, "01 m 01 s"}, {3600, "01 h 00 m"}};
    for (const auto& [seconds, text] : cases)
        EXPECT_EQ(GetRemainingTimeString(TimeSpan::FromSeconds(seconds)), text);
}

TEST_F(FormattingTest, FiguresKeepTheirSignAndUnit) {
    // With the flag 76,500 is shortened but 1,200 is not, so the short form begins somewhere above
    // 1,200.
    EXPECT_EQ(Figures::Times(76'500) + " " + Figures::Times(76'500, true) + " " + Figures::Times(1'200, true),
              "x76,500 x76.5k x1,200");
    // A share above zero must not read as 0%, hence <1% for 0.2.
    EXPECT_EQ(Figures::Percent(51.6) + " " + Figures::Percent(0.2) + " " + Figures::Percent(0), "52% <1% 0%");
    EXPECT_EQ(Figures::Stat(12.96) + " " + Figures::Stat(2849.34) + " " + Figures::Change(-4.04), "13 2,849 -4");
    EXPECT_EQ(Figures::Duration(TimeSpan::FromMinutes(171)), "2\u00A0h 51\u00A0m");
    // Unlike the remaining time, a duration leaves out a second unit that is zero.
    EXPECT_EQ(Figures::Duration(TimeSpan::FromHours(24)), "1\u00A0d");
    Speak("fa");
    EXPECT_EQ(Figures::Times(1'200), "x۱٬۲۰۰");
    EXPECT_EQ(Figures::Stat(1.27), "۱٫۳");
}

TEST(TextHelpersTest, NormalisesStorePrices) {
    // The decimal mark becomes a point and grouping marks vanish. A lone comma is decimal before
    // two digits, as in 12,99, but groups before three, as in 1,200.
    const std::pair<const char*, const char*> cases[] = {
        {"$1,234.99", "$1234.99"}, {"12,99 €", "12.99 €"}, {"۱٬۲۳۴ ریال", "۱۲۳۴ ریال"},   {"1.234,56 €", "1234.56 €"},
        {"1,200 ¥", "1200 ¥"},     {"Free", "Free"},       {"₹1,23,456.00", "₹123456.00"}};
    for (const auto& [price, normalised] : cases)
        EXPECT_EQ(NormaliseLocalizedPrice(price), normalised);
}

TEST(TextHelpersTest, PicksTextsApart) {
    EXPECT_EQ(ExtractInt("x1,250 gems"), 1250);
    // No digits, digits of two scripts in one number, and a value beyond 32 bits are all refused.
    for (const char* text : {"none", "1۲", "99999999999"})
        EXPECT_THROW(ExtractInt(text), FormatError);
    EXPECT_EQ(ReverseFirstNumberToken("a ۱۲۳ b 45"), "a ۳۲۱ b 45");
    EXPECT_EQ(AddSpaceBeforeCapitals("PlayerXP"), "Player X P");
    // A carriage return with its line feed is one break, and each alone is one too; a final break
    // leaves an empty last line.
    EXPECT_THAT(SplitLines("a\r\n\rb\n"), testing::ElementsAre("a", "", "b", ""));
}

} // namespace
} // namespace foundation
