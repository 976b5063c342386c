/*
 * Shows markup on a canvas and compares where the rectangles end up on the screen. Show builds the
 * markup, Get finds an element by its id, and Place writes its rectangle as text, x and y being
 * the lower left corner with y counting upwards. The first expectations rest on a screen of 1080
 * by 1920. After a change to the window, to a text or to a child's activity, a Step lets the
 * layout run again before it is read.
 */
#include "support/InterfaceTest.h"

#include "engine/core/Localization.h"
#include "engine/ui/Text.h"
#include "platform/headless/HeadlessWindow.h"

#include <fmt/core.h>

namespace engine {
namespace {

class LayoutTest : public support::InterfaceTest {
protected:
    // Rounds to whole pixels, so small float errors do not matter and a failure prints all four
    // numbers at once.
    std::string Place(std::string_view name) const {
        const Rect rect = Get(name)->ScreenRect();
        return fmt::format("{} {} {} {}", RoundToInt(rect.x), RoundToInt(rect.y), RoundToInt(rect.width),
                           RoundToInt(rect.height));
    }
};

TEST_F(LayoutTest, ShorthandsPlaceRectangles) {
    // Four margins are left, top, right and bottom: 10 and 30 leave a width of 1040, 20 and 40 a
    // height of 1860. Two are the sides, then top and bottom. An offset moves the rectangle from
    // its anchor, so -16 at the top gives 1920 - 16 - 100 = 1804.
    const std::pair<std::string, std::string> cases[] = {
        {R"(margins="10 20 30 40")", "10 40 1040 1860"},
        {R"(size="200 100")", "440 910 200 100"},
        {R"(anchor="top" size="200 100" offset="5 -16")", "445 1804 200 100"},
        {R"(anchor="bottom-right" size="100" margins="36")", "944 36 100 100"},
        {R"(anchor="top-stretch" size="0 100" margins="36 12")", "36 1808 1008 100"}};
    for (const auto& [attributes, expected] : cases) {
        Show("<Rect id='it' " + attributes + "/>");
        EXPECT_EQ(Place("it"), expected) << attributes;
    }
}

TEST_F(LayoutTest, CanvasFollowsTheScreenAndTheSafeArea) {
    Show("<Rect id='safe'><SafeArea/></Rect>");
    platform::HeadlessWindow& window = platform::HeadlessWindow::Of(Device());
    window.Resize({540, 1260});
    // The second number is the inset at the top and the fourth the one at the bottom: 1260 - 60 -
    // 20 leaves 1180, starting at 20.
    window.SetSafeArea({0, 60, 0, 20});
    Step();
    // The screen is narrower in shape than 1080 by 1920, so the width stays at 1080 and the height
    // grows.
    EXPECT_EQ(RectTransform::Of(canvas)->Size(), Vec2(1080, 2520));
    EXPECT_EQ(Place("safe"), "0 20 540 1180");
    window.Resize({720, 960});
    Step();
    // Here the screen is wider in shape, so the height stays at 1920 and the width becomes 1920 *
    // 720 / 960 = 1440.
    EXPECT_EQ(RectTransform::Of(canvas)->Size(), Vec2(1440, 1920));
}

TEST_F(LayoutTest, ReparentingAndWorldPositionsKeepTheAnchoredPositionTrue) {
    Show("<Rect id='a' anchor='top-left' size='100'/><Rect id='b' anchor='bottom' size='400'/>");
    Get("a")->Owner()->SetParent(Get("b")->Owner());
    // The new parent does not move it on the screen.
    EXPECT_EQ(Place("a"), "0 1820 100 100");
    // Its anchor is now the top left corner of 'b', at (340, 400), and from there to its own
    // corner at (0, 1920) is -340 and 1520.
    EXPECT_EQ(Get("a")->AnchoredPosition(), Vec2(-340, 1520));
}

TEST_F(LayoutTest, RowsShareRoomAndCloseUpWhenAChildGoes) {
    Show(R"(<Row anchor="bottom-left" size="1000 100" padding="10" spacing="20">
              <Rect id="fixed" size="100 40"/><Icon/><Rect id="one" flex="1"/><Rect id="two" flex="2"/>
            </Row>)");
    EXPECT_EQ(Place("fixed"), "10 30 100 40");
    EXPECT_EQ(Place("one"), "130 10 280 80");
    EXPECT_EQ(Place("two"), "430 10 560 80");
    Get("fixed")->SetActive(false);
    Step();
    // Without the fixed child and its gap, 980 - 20 = 960 are shared, and a third is 320.
    EXPECT_EQ(Place("one"), "10 10 320 80");
}

TEST_F(LayoutTest, GridWrapsAndGrowsDownwards) {
    // Three cells and two gaps need 320 of the 330, so the fourth starts a new row. Two rows and a
    // gap make 110, and the top edge stays at 1920.
    Show(R"(<Grid id="grid" anchor="top-left" size="330 0" cellSize="100 50" spacing="10" childAlignment="TopLeft">
              <Rect/><Rect/><Rect/><Rect id="fourth"/>
            </Grid>)");
    EXPECT_EQ(Place("grid"), "0 1810 330 110");
    EXPECT_EQ(Place("fourth"), "0 1810 100 50");
}

TEST_F(LayoutTest, PopupGrowsWithItsWrappedText) {
    Show("<Popup><Text id='story' text='Short'/></Popup>");
    const float before = Get("frame")->Size().y;
    Get<Text>("story")->SetText(
        "A much longer story, which needs more than one line to be told, even in a frame this wide");
    Step();
    // The frame must gain more than 36, the size of the letters, which is at least one more line.
    EXPECT_GT(Get("frame")->Size().y, before + 36);
    // The text keeps its size: the frame grows and the letters do not shrink.
    EXPECT_EQ(Get<Text>("story")->FittedFontSize(), 36);
}

TEST_F(LayoutTest, ALineOfAnyLengthEndsInAnEllipsisWhereItsRoomDoes) {
    Show(R"(<Text id="name" size="210 48" fontSize="34" minFontSize="30" wrap="false" ellipsis="true"/>)");
    const Ref<Text> name = Get<Text>("name");
    for (const char* text : {"سسسسسسسسسسسسسسسسسسسسسسسسسسسسسسسسسس", "WWWWWWWWWWWWWWWWWWWW"}) {
        name->SetText(text);
        EXPECT_FALSE(name->Overflows()) << text;
        EXPECT_EQ(name->FittedFontSize(), 30) << text;
        // More than 170 of the 210 are filled, so the line is not cut much earlier than it has to
        // be.
        EXPECT_GT(name->TextBounds().width, 170) << text;
        // The ellipsis changes only what is drawn, not the text that is stored.
        EXPECT_EQ(name->GetText(), text);
    }
    Get("name")->SetSize({2000, 48});
    // Given enough room, the full size and the rest of the line come back.
    EXPECT_EQ(name->FittedFontSize(), 34);
    EXPECT_GT(name->TextBounds().width, 400);
}

TEST_F(LayoutTest, KeysAndMirrorsFollowTheLanguage) {
    // Static, so the lookup can read it without a capture and a later change shows in the next
    // lookup. It is set again below because it would keep its last value if the test ran twice.
    static std::string greeting;
    greeting = "Hi";
    const auto greet = [](std::string_view key) { return key == "HI" ? std::optional(greeting) : std::nullopt; };
    // The lookup is shared by the whole program, so the former one is put back however the test
    // ends.
    const Finally restore([texts = Localization::SetLookup(greet)] { Localization::SetLookup(texts); });
    Show(R"(<Rect mirror="true">
              <Rect id="outer" anchor="bottom-left" size="400" offset="10 0" mirror="false">
                <Rect id="inner" anchor="bottom-left" size="100"/>
              </Rect>
              <Text id="label" anchor="top" text="@HI"/><Text text="@NOPE"/>
            </Rect>)");
    // A key without a text is reported, not passed over.
    ExpectError("NOPE");
    const float width = Get("label")->Size().x;

    greeting = "سلام بر شما";
    Localization::LanguageChanged({.rightToLeft = true});
    Step();
    EXPECT_EQ(Get<Text>("label")->GetText(), greeting);
    EXPECT_GT(Get("label")->Size().x, width);
    // In a language that runs from the right, the offset of 10 counts from the right edge: 1080 -
    // 10 - 400 = 670.
    EXPECT_EQ(Place("outer"), "670 0 400 400");
    // The outer rectangle turns mirroring off for its content, so the inner one stays at its left
    // edge.
    EXPECT_EQ(Place("inner"), "670 0 100 100");
}

} // namespace
} // namespace engine
