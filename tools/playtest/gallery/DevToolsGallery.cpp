/*
 * Walks through the developer console, the layout editor, two test scenes and the console in a
 * battle, with a picture of each. Everything happens in one session, so a tab or panel opened by
 * one step is where the next one starts.
 */
#include "engine/scene/Scenes.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"
#include "support/Boot.h"
#include "support/ConsoleAccess.h"
#include "support/Finger.h"
#include "support/MenuPlayer.h"

namespace playtest {

using support::Finger;
using support::Harness;

namespace {

// Taps the buttons in the given order, waiting for each to be ready, then takes the picture. An
// empty list just waits and takes it.
void TapAndShow(Harness& game, std::initializer_list<const char*> buttons, const std::string& picture) {
    for (const char* button : buttons)
        Finger(game).TapWhenReady(button);
    game.Wait(1);
    TakePicture(game, "devtools-" + picture);
}

void Console(Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu);
    support::MenuPlayer(game).Settle();
    // Must come before the gesture, and must be the same word that is entered below.
    support::SetConsolePassword(game, "gallery");
    support::MakeConsoleGesture(game);
    TapAndShow(game, {}, "password");
    support::EnterConsolePassword(game, "gallery");
    TapAndShow(game, {"turretTab"}, "cards");
    TapAndShow(game, {"otherTab"}, "other");
    TapAndShow(game, {"checkSeasonPass", "CheatConsole/log"}, "log");
    Finger(game).Tap("closeLog");
    TapAndShow(game, {"textConsole"}, "text");
    TapAndShow(game, {"cheats", "layoutEditor", "levelNameToLoad"}, "editor-empty");
    // The text goes to levelNameToLoad, the last button tapped in the step above.
    Finger(game).Type("Bend");
    Finger(game).Tap("LayoutEditor/load");
    game.Wait(1);
    TapAndShow(game, {"palette/SMALL_OBSTACLE"}, "editor");
    // The scene name also ends the picture name, as in devtools-SnapShots.
    for (const char* scene : {"TestDataScene", "SnapShots"}) {
        engine::Scenes::Load(scene);
        TapAndShow(game, {}, scene);
    }
    support::BattleDriver(game).Enter();
    TapAndShow(game, {"cheats", "CheatConsole/cards", "CheatConsole/spawner"}, "battle");
}

const GalleryEntry kConsole({"devtools", Console});

} // namespace
} // namespace playtest
