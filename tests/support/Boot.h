#pragma once

#include "foundation/scene/MyScene.h"

// Boots the real game on a harness, through its own start-up scenes. Each of these throws if the game does not arrive.
namespace support {

class Harness;

struct PlayerSetup {
    /// Counted from 0; the chapters before it count as won.
    int lastUnlockedChapter = 0;
    /// Edits the profile in force before it is saved and the game boots.
    std::function<void()> edit = {};
    /// Whether nothing is left to announce: no guide, chapter, level, feature, enemy, boss or card.
    bool hasSeenAllNews = true;
    /// Otherwise the menu's tutorials run as they fall due.
    bool hasFinishedGuides = true;
};

/// Writes the save of a player who has passed the tutorial, accepted the privacy policy and had today's login reward.
void InstallPlayer(Harness& game, const PlayerSetup& player = {});

/// Starts the game on whatever the data folder holds, accepts the privacy policy if it is shown, and returns in
/// the tutorial or in the main menu.
void Launch(Harness& game);
/// The same for a start-up scene that is already running.
void FinishStartup(Harness& game);
/// Quits, and launches again that much later.
void Relaunch(Harness& game, engine::TimeSpan away = {});

/// A new install for `Tutorial`. For `MainMenu` and `Game` it installs the player first; the battle is that of the
/// last unlocked chapter.
void BootTo(Harness& game, foundation::SceneType scene, const PlayerSetup& player = {});

/// Boots to the menu and swaps it for a scene that holds only the navigation, where nothing opens by itself.
void BootToEmptyScene(Harness& game, const PlayerSetup& player = {});

void WaitForScene(Harness& game, foundation::SceneType scene, double seconds = 30);

} // namespace support
