/*
 * Turns a struct with one field of each kind into JSON and back, then checks dates as text, as
 * binary and in arithmetic. The expected text is compared literally, so field order, number format
 * and enum values are all part of the stored form.
 */
#include "engine/core/Fields.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

ENUM(Metal, Tin = 1, Gold = 7)

struct Purse {
    int64_t coins = 0;
    float share = 0.1f;
    double total = 0;
    Metal metal = Metal::Gold;
    std::optional<std::string> note;
    std::vector<int> list;
    std::map<int, bool> seen = {{1, false}};
    DateTime when;
    // The last entry is derived from coins on writing, and reading a text that contains it must
    // not fail.
    FIELDS(coins, share, total, Named("class", metal), note, list, seen, when,
           Computed("Twice", std::max(0L, coins / 2)))
};

TEST(Fields, StoredFormIsExactAndRoundTrips) {
    // 2^53 + 1, which a double cannot hold: a detour through floating point would end in 992.
    // Halving it as an integer gives the 4503599627370496 below.
    Purse purse{.coins = 9007199254740993, .note = "a\"\n", .list = {1, 2}};
    const std::string text = ToJson(purse).Dump();
    EXPECT_EQ(text, R"({"coins":9007199254740993,"share":0.1,"total":0.0,"class":7,"note":"a\"\n","list":[1,2],)"
                    R"("seen":{"1":false},"when":"0001-01-01T00:00:00","Twice":4503599627370496})");
    EXPECT_EQ(ToJson(FromJsonText<Purse>(text)).Dump(), text);
}

TEST(Fields, ReadingKeepsDefaultsAndRefusesWrongTypes) {
    const auto purse = FromJsonText<Purse>(R"({"seen":{"2":true},"note":null,"unknown":1})");
    // The default entry for 1 stays and the one read for 2 joins it.
    EXPECT_EQ(purse.seen.size(), 2u);
    EXPECT_EQ(purse.metal, Metal::Gold);
    const std::string tooDeep = R"({"x":)" + std::string(5000, '[');
    // 3000000000 exceeds the int maximum of 2147483647, and the 5000 open brackets must end in an
    // error instead of exhausting the stack.
    for (const char* bad : {"", "null", "[]", R"({"coins":"x"})", R"({"list":[3000000000]})",
                            R"({"when":"2026-02-30"})", tooDeep.c_str()}) {
        EXPECT_THROW(FromJsonText<Purse>(bad), JsonError) << bad;
    }
}

TEST(DateTime, TextAndBinaryFormsKeepEveryTick) {
    for (const char* text : {"2026-03-10T12:00:00.1234567Z", "2024-02-29T23:59:59.5", "9999-12-31T23:59:59.9999999Z"}) {
        const DateTime date = DateTime::Parse(text).value();
        EXPECT_EQ(DateTime::FromBinary(date.ToBinary()).ToString(), text);
    }
    // 03:30 at an offset of +03:30 is midnight in UTC.
    EXPECT_EQ(DateTime::Parse("2026-01-01T03:30:00+03:30")->ToUtc(), DateTime::Utc(2026, 1, 1));
    EXPECT_EQ(DateTime::Utc(2026, 1, 31).AddMonths(1), DateTime::Utc(2026, 2, 28));
    EXPECT_EQ(DateTime::Utc(1970, 1, 2).ToUnixSeconds(), 86400);
    EXPECT_EQ(DateTime::Utc(1970, 1, 1).DayOfWeek(), 4);
    EXPECT_EQ(DateTime::Max().AddDays(1e300), DateTime::Max());
}

} // namespace
