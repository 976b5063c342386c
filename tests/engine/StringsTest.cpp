/*
 * Text becomes a number only as a whole: outer spaces and one sign pass, further signs or trailing
 * letters do not.
 */
#include "engine/core/Strings.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(StringsTest, ANumberHasAtMostOneSign) {
    EXPECT_EQ(ParseInteger(" +5 "), 5);
    EXPECT_EQ(ParseNumber("-0.5"), -0.5);
    for (const char* text : {"+-5", "-+5", "++5", "+", "5x"})
        EXPECT_FALSE(ParseInteger(text) || ParseNumber(text)) << text;
}

} // namespace
} // namespace engine
