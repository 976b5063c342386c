/*
 * Checks how a run is kept between sessions: its JSON in the preferences, the prompt that offers
 * to resume it, and the picture shown with it. Saves and pictures are written some frames after
 * they are requested, so the tests step the game before they look at the files, and restart it to
 * see what really lasted. Refused writes and damaged contents stand in for a full disk and a
 * broken file, and must cost no more than the item concerned.
 */
#include "app/time/TimeScaleHandler.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/Health.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/ui/popups/YesNoPopup.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/menus/PopupResources.h"
#include "engine/assets/Content.h"
#include "engine/render/Bitmap.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Files.h"
#include "support/BattleTest.h"
#include "support/RefusedWrites.h"

namespace battle {
namespace {

using RunSaveTest = support::BattleTest;

/// The save has the first, and each strip one more.
constexpr int kFramesOfPicture = 5;

TEST_F(RunSaveTest, TheRunSaveKeepsItsFormAndADamagedOneCountsAsNone) {
    driver.Start();
    Manager().BoosterUsageCount = {{BoosterType::ExtraCard, 2}};
    // Rounding 0.4 to the nearest whole number would save 0, a fallen hall. The save must hold 1.
    LevelManager::Instance()->MainHall()->HealthComponent()->SetCurrentHealth(0.4f);
    const Json run = ToJson(TryCreateSaveData().value());
    // The exact text is compared because saves already on a device have to stay readable. Enum
    // keys are written as numbers.
    EXPECT_EQ(run["boosterUsageCount"].Dump(), R"({"_serializedList":[{"Key":1,"Value":2}]})");
    EXPECT_EQ(run["secondRoadObjects"].Dump(), "[]");
    EXPECT_EQ(run["mainHallHealth"].AsInteger(), 1);
    SaveChapterController::SetLevelData(run.Dump());
    // Chicken was not in the saved list, and at() throws for a missing key, so loading has to add
    // unused boosters with a count of 0.
    EXPECT_EQ(SaveChapterController::Load().value().boosterUsageCount.at(BoosterType::Chicken), 0);

    // Changes one field of a good save, so that a refusal can come from that field alone.
    const auto with = [&](const char* key, Json value) {
        Json changed = run;
        changed.Set(key, std::move(value));
        return changed.Dump();
    };
    // The cases are text cut off in the middle, JSON without a run in it, a chapter and waves out
    // of range, a wrong type, and a coordinate too large for any tile index.
    for (const std::string& text :
         {run.Dump().substr(0, 200), std::string("null"), std::string("{}"), with("chapter", 999),
          with("waveIndex", -1), with("waveIndex", 999), with("tilesPos", "x"),
          with("tilesPos", Json::Parse(R"([{"x":1e30,"y":0,"z":0}])"))}) {
        SaveChapterController::SetLevelData(text);
        EXPECT_FALSE(SaveChapterController::Load()) << text.substr(0, 60);
        // A refused save is also erased, so it is not tried again at the next start.
        EXPECT_EQ(SaveChapterController::LevelData(), "");
    }
    EXPECT_TRUE(SaveChapterController::TryLoadPerformanceIntoCurrentSave()) << "a recorded run is shipped";
    // Wave 1 marks the provided snapshot. The hotkey then records the running battle at wave 0, so
    // the index tells which of the two sources was loaded.
    Content::Provide("snapshots/PerformanceChapterSnapshot.json", with("waveIndex", 1));
    EXPECT_EQ(SaveChapterController::TryLoadPerformanceIntoCurrentSave().value().waveIndex, 1);
    WaveManager::Instance()->SavePerformanceChapterByHotkey();
    EXPECT_EQ(SaveChapterController::LoadPerformance().value().waveIndex, 0) << "the developer's file comes first";
}

TEST_F(RunSaveTest, TheRunAndTheSpeedAreWrittenBehindTheGameAndAgainAfterAFullDisk) {
    constexpr auto kFile = "preferences.json";
    driver.Start();
    const auto written = [&] { return Device().files->Read(kFile); };
    // The unary plus turns each lambda into a plain function pointer. Without it the two would
    // have different types and could not share one list.
    for (const auto& change : {+[] { SaveChapterController::Save(TryCreateSaveData().value()); },
                               +[] { app::TimeScaleHandler::Instance()->ToggleGameSpeed(); }}) {
        const auto before = written();
        change();
        // Read before any step: the change must not have reached the file within the same frame.
        EXPECT_EQ(written(), before) << "the frame waited for the disk";
        Step(2);
        EXPECT_NE(written(), before);
    }

    const std::string run = SaveChapterController::LevelData();
    {
        // Writes are refused only inside this block. The last change is made while they still
        // fail, so it can reach the file only by a later attempt.
        const support::RefusedWrites refused(*Device().files, kFile);
        SaveChapterController::Clear();
        Step(2);
        ExpectError(kFile);
        // The added space makes the text differ from the run written earlier but leaves its JSON
        // the same. Finding it after the restart proves that the newest text was written, not the
        // old one kept.
        SaveChapterController::SetLevelData(run + " ");
    }
    Restart();
    EXPECT_EQ(SaveChapterController::LevelData(), run + " ");
}

TEST_F(RunSaveTest, TheResumePromptNamesTheRunAndAnswersOnce) {
    support::BootToEmptyScene(*this);
    SaveChapterModel run;
    // Wave indices start at 0, so index 4 is shown as wave 5. The chapter is left at its default,
    // which is shown as chapter 1.
    run.waveIndex = 4;
    const PopupViewData shown = YesNoPopup::DescribeRun(run);
    EXPECT_EQ(shown.message, "Chapter 1");
    EXPECT_EQ(shown.description,
              fmt::format("Wave 5 / {}", AppData::Instance()->GetChapters()[0]->waveConfig.WaveCount()));

    // Both callbacks write to the same text. A button that answered twice, or called the other's
    // callback, would spoil the final "yes no".
    std::string answers;
    for (const char* button : {"YesNoPopup/yes", "YesNoPopup/no"}) {
        Navigation()
            .ShowPopup<YesNoPopup>(app::UIScreenName::YesNoPopup)
            ->UpdateView(shown, GameMode::Epic, [&] { answers += "yes "; }, [&] { answers += "no"; });
        finger.TapWhenReady(button);
        EXPECT_TRUE(WaitUntil([] { return !Navigation().IsOpenAnyPopup(); }));
    }
    EXPECT_EQ(answers, "yes no");
}

TEST_F(RunSaveTest, TheRunsPictureOutlastsAFailedCaptureAndADamagedOneIsLeftOut) {
    support::BootToEmptyScene(*this);
    BetterDebug::SetCanLog(true);
    // A tiny valid picture takes the place of an earlier capture. It must still load after the
    // capture in this empty scene has failed and logged so.
    Device().files->Replace(ChapterScreenshot::fileName, Bitmap(4, 4).EncodePng());
    ChapterScreenshot::CaptureScreenshot();
    Step(2);
    EXPECT_THAT(infos, testing::Contains(testing::HasSubstr("[ChapterScreenshot]")));
    EXPECT_TRUE(ChapterScreenshot::LoadedSprite());

    Device().files->Replace(ChapterScreenshot::fileName, "no picture");
    EXPECT_FALSE(ChapterScreenshot::LoadedSprite());
    ExpectError("Failed to load image data.");
}

TEST_F(RunSaveTest, TheRunsPictureIsWrittenBehindTheGameAndARefusedOneLeavesTheOlder) {
    // Capturing needs real graphics, so the test ends here if they cannot be set up.
    ASSERT_TRUE(ReinstallWithGraphics());
    driver.Start();
    ChapterScreenshot::CaptureScreenshot();
    Step(kFramesOfPicture);
    EXPECT_TRUE(ChapterScreenshot::LoadedSprite()) << "shown while it is still being written";
    // The restart comes right after the capture, and the whole picture must be in the file all the
    // same.
    Restart();
    const std::string written = Device().files->Read(ChapterScreenshot::fileName).value_or("");
    EXPECT_TRUE(Bitmap::Decode(written)) << "also when the game closes at once";

    driver.Start();
    BetterDebug::SetCanLog(true);
    // The refusal lasts until the end of the test, so the bytes compared at the end can only be
    // those of the first capture.
    const support::RefusedWrites refused(*Device().files, ChapterScreenshot::fileName);
    ChapterScreenshot::CaptureScreenshot();
    Step(kFramesOfPicture + 1);
    EXPECT_THAT(infos, testing::Contains(testing::HasSubstr("CaptureScreenshot failed")));
    EXPECT_TRUE(ChapterScreenshot::LoadedSprite());
    EXPECT_EQ(Device().files->Read(ChapterScreenshot::fileName), written);
}

} // namespace
} // namespace battle
