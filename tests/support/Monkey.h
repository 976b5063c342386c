#pragma once

#include "engine/core/Random.h"
#include "support/BattleClock.h"
#include "support/Finger.h"

#include <map>
#include <set>

namespace support {

/// A new install; a player a third of the way in; a rich one in the last chapter.
enum class MonkeyProfile { New, Middle, Late };

/// Installs such a player, and launches the game.
void BootForMonkey(Harness& game, MonkeyProfile profile);

struct MonkeyReport {
    int moves = 0;
    /// The scenes, menus and popups that it saw.
    std::set<std::string> screens;
};

/// Touches the game at random. It mostly presses what can be pressed, and prefers what it has pressed least; it also
/// taps blindly, drags, goes back, and leaves the game and returns. Its moves are in the log (BASTIONFALL_LOG=1).
class Monkey {
public:
    /// Unless `battlesMustEnd` is off, it also requires of some battles that they come to an end without being given
    /// up.
    explicit Monkey(Harness& game, bool battlesMustEnd = true);

    /// Now and then, and at the end, it makes sure that touches still lead back to the menu, and throws if not; also
    /// when a text shows a mark that was never filled.
    MonkeyReport Play(double minutes);

private:
    void StartBattle();
    void Move();
    void NoteScreens();
    void Note(const std::string& move);
    Finger::Point AnyPoint();
    /// Where a control can be pressed; with none, any point.
    Finger::Point ChooseControl();

    void Press();
    void PressTwice();
    void PressTwoControls();
    void PressAndGoBack();
    void TapBlindly();
    void Hold();
    void Drag();
    void Swipe();
    void Pinch();
    void Type();
    void GoBack();
    void Watch();
    void FollowTutorial();
    void FightWell();
    void ChangeNetworkSpeed();
    void PauseAndResume();
    void QuitAndReturn();

    Harness& game;
    BattleClock clock{game};
    Finger finger;
    engine::Rng random;
    bool battlesMustEnd;
    std::map<std::string, int> presses;
    MonkeyReport report;
    double secondsBeforeThisLaunch = 0;
};

} // namespace support
