/*
 * Builds a small bare board and pictures it in its themes, in several states, and with roads laid
 * past its edge. ShowBoard reinstalls and boots anew each time, so a scene does not start from the
 * board of an earlier one. Within States and RoadPastTheEdge, by contrast, one board is kept, and
 * each step builds on the last.
 */
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "playtest/Playtest.h"
#include "support/BareBoard.h"
#include "support/Boot.h"

namespace playtest {

using namespace battle;

namespace {

// Nine rows of seven characters; blanks fill the corners so that the rows stay equally long.
const std::vector<std::string> kMap{
    " ..... ", //
    "o....OO", //
    ".....OO", //
    ".#.....", //
    ".###...", //
    "...#..o", //
    "o..#...", //
    " ..H.. ", //
    "  ...  ",
};

void ShowBoard(support::Harness& game, const std::string& theme) {
    game.Reinstall();
    support::BootToEmptyScene(game);
    const auto camera = support::BuildBareBoard(game, kMap, theme)->GetComponentInChildren<CameraController>();
    // The camera needs the hall, which it gets from the board just built, so this cannot come
    // earlier.
    camera->Init(LevelManager::Instance()->MainHall());
    camera->MoveToTarget(Vec3(0));
    game.Wait(2.5);
}

void Themes(support::Harness& game) {
    for (const char* theme : {"Meadow", "Dunes", "Frost", "Autumn", "Marsh", "Volcano", "Glacier", "Starfall", "Canyon",
                              "Hollow", "Goldpeak", "Blight", "Highland"}) {
        ShowBoard(game, theme);
        TakePicture(game, fmt::format("board-theme-{}", theme));
    }
}

void States(support::Harness& game) {
    ShowBoard(game, "Meadow");
    const Ref<LevelManager> level = LevelManager::Instance();
    PathManager::Instance()->PlaceArrowOnRoad();
    // A quarter of its present health, which is not restored for the pictures that follow.
    level->MainHall()->SetHealth(level->MainHall()->Health() / 4);
    game.Wait(2);
    TakePicture(game, "board-hall-burning");

    // The arrows would otherwise still be there in the next picture.
    PathManager::Instance()->RemoveArrows();
    level->ShowPlacementGuides();
    const auto road = Prefab("roads/LongCorner").Instantiate<Road>();
    road->ChangeDetectorState(true);
    road->Init();
    road->TryQualifiedPlacing();
    game.Wait(0.5);
    TakePicture(game, "board-road-fits");

    // The same road is moved back by one kForward and checked anew; it shares the last picture
    // with the fallen hall.
    road->SetPlacementPosition(road->Position() - kForward);
    road->CheckDetect();
    level->MainHall()->PlayLoseSequence();
    game.Wait(2);
    TakePicture(game, "board-road-refused-and-ruin");
}

/// A road may hang over the island's edge, which then runs around it.
void RoadPastTheEdge(support::Harness& game) {
    ShowBoard(game, "Meadow");
    for (const char* piece : {"DoubleStraight", "LongCorner"}) {
        const auto road = Prefab(std::string("roads/") + piece).Instantiate<Road>();
        road->Init();
        road->TryQualifiedPlacing();
        // PlaceItem is handed to Start and can run on from there, so the wait below gives it time
        // before the next piece is laid.
        road->Start(road->PlaceItem());
        game.Wait(1);
    }
    TakePicture(game, "board-road-past-the-edge");
}

const GalleryEntry kThemes({"board-themes", Themes});
const GalleryEntry kStates({"board-states", States});
const GalleryEntry kPastTheEdge({"board-edge", RoadPastTheEdge});

} // namespace

} // namespace playtest
