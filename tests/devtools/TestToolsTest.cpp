/*
 * Checks the developer tools from the outside: the frame-rate overlay, the log viewer, the season
 * pass template check, the screenshot scene, the test scene and the ray box. A typical test puts a
 * tool into a known state, lets frames or seconds pass so that it can react, and then reads its
 * on-screen text, the captured log lines or a written picture.
 */
#include "devtools/scripts/SeasonPassUIBuilder.h"
#include "engine/FrameTimings.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/render/Bitmap.h"
#include "engine/ui/Text.h"
#include "platform/Files.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/ConsoleAccess.h"
#include "support/GameTest.h"

namespace devtools {
namespace {

using namespace engine;
using support::Finger;
using testing::Contains;
using testing::HasSubstr;

class TestToolsTest : public support::GameTest {
protected:
    static std::string TextOf(const char* name) { return Finger::Find(name)->GetComponent<Text>()->GetText(); }
    void Tap(const std::string& name) {
        finger.TapWhenReady(name);
        Wait(1);
    }
};

TEST_F(TestToolsTest, TheOverlayShowsPeaksOnlyForTimedFrames) {
    support::BootToEmptyScene(*this);
    support::OpenCheatConsole(*this);
    Wait(1.1);
    EXPECT_EQ(TextOf("CheatConsole/fps"), "FPS 60\n16.7ms");
    // The two peaks come from different frames: CPU is max(9, 2) = 9 and GPU is max(1, 4) = 4.
    // With no more reports the text falls back to the plain frame time, 1000 / 60 = 16.7 ms.
    for (const FrameTiming timing : {FrameTiming{9, 1}, {2, 4}}) {
        FrameTimings::Report(timing);
        Step();
    }
    EXPECT_TRUE(WaitUntil([] { return TextOf("CheatConsole/fps") == "FPS 60\nCPU peak 9.0ms\nGPU peak 4.0ms"; }, 1));
    Wait(1.1);
    EXPECT_EQ(TextOf("CheatConsole/fps"), "FPS 60\n16.7ms");
}

TEST_F(TestToolsTest, TheFrameLoopTimesAFrameOnRequest) {
    EXPECT_FALSE(FrameTimings::Capture());
    // Queued before Run, which would otherwise not return. The first Capture found nothing and
    // left a request, and the frame that Run makes answers it.
    platform::HeadlessWindow::Of(Device()).Inject({platform::InputType::Close});
    GetEngine().Run();
    EXPECT_FALSE(FrameTimings::IsWanted());
    EXPECT_GT(FrameTimings::Capture().value().cpuMs, 0);
}

TEST_F(TestToolsTest, TheLogViewerListsTheNewestLineFirstUntilCleared) {
    support::BootToEmptyScene(*this);
    support::OpenCheatConsole(*this);
    Tap("CheatConsole/log");
    Log::Warning("the newest");
    Wait(0.6);
    // Looked up anew on each call, because the set of rows changes with the log.
    const auto rows = [] { return Finger::Find("LogViewer/lines")->GetComponentsInChildren<Text>(); };
    EXPECT_EQ(rows().at(0)->GetText(), "the newest");
    Tap("clearLog");
    EXPECT_TRUE(rows().empty());
}

TEST_F(TestToolsTest, TheSeasonPassCheckNamesWhatIsMissing) {
    SeasonPassUIBuilder::ValidateTemplates();
    EXPECT_THAT(infos, Contains(HasSubstr("UI validation passed")));
    // Three issues by count: no script, an empty cardImage and an absent specialBadge. The two
    // filled references are not reported.
    Content::Provide("templates/seasonpass/_Preview.xml", R"(<Rect cardImage="" rewardIcon="#a" amountText="#b"/>)");
    SeasonPassUIBuilder::ValidateTemplates();
    for (const char* issue : {"missing script", "'cardImage' is missing", "'specialBadge' is missing", "3 issue(s)"})
        ExpectError(issue);
}

TEST_F(TestToolsTest, SnapShotsHaveAClearBackground) {
    if (!ReinstallWithGraphics()) GTEST_SKIP() << "no GL";
    Scenes::Load("SnapShots");
    Wait(8);
    EXPECT_THAT(infos, Contains("All screenshots taken!"));
    const Bitmap picture = Bitmap::Decode(Device().files->Read("screenshot_2.png").value()).value();
    EXPECT_EQ(picture.Width(), 512);
    EXPECT_EQ(picture.At(0, 0).a, 0);
    // A fully transparent picture would pass the corner check too, so at least one opaque pixel is
    // required.
    EXPECT_TRUE(std::any_of(picture.Data(), picture.Data() + 512 * 512, [](Pixel pixel) { return pixel.a == 255; }));
}

TEST_F(TestToolsTest, TheTestSceneDrivesTheFlashTheTowerTheStoreAndTheCloud) {
    support::BootToEmptyScene(*this);
    Scenes::Load("TestDataScene");
    Step(3);
    finger.Type(" ");
    finger.Type("p");
    Step();
    EXPECT_THAT(infos, Contains("Damage sent to ID 1"));
    EXPECT_THAT(infos, Contains(testing::StartsWith("Cannon: ")));

    Tap("initialize");
    EXPECT_EQ(TextOf("storeAnswer"), "OnInitialized: PASS");
    Tap("purchase");
    Tap("StoreSheet/confirm");
    EXPECT_THAT(TextOf("storeAnswer"), HasSubstr("OnPurchase Success: "));
    Tap("consume");
    Tap("purchase");
    Tap("StoreSheet/cancel");
    EXPECT_EQ(TextOf("storeAnswer"), "OnPurchaseFailed: UserCancelled");

    Tap("cloudValue");
    finger.Type("7");
    Tap("TestDataScene/save");
    Tap("loadAll");
    // The space after the 7 rules out longer numbers such as 70.
    EXPECT_THAT(TextOf("cloudAnswer"), HasSubstr("test: 7 "));
}

TEST_F(TestToolsTest, TheRayBoxLogsWhatLiesToItsRight) {
    // The post stands at x = 4, past the line's end at x = 1, and 2 units aside in z, yet has to
    // be hit.
    Build("<Object name='Post' position='4 0 2'><BoxCollider/></Object>");
    Build("<Object><LineRenderer points='0 0 0; 1 0 0'/><TestRayBox ray='#self'/></Object>");
    Step(2);
    EXPECT_THAT(infos, Contains("Hit: Post"));
}

} // namespace
} // namespace devtools
