#pragma once

#include "support/robot/BoardFinger.h"
#include "support/robot/CardPlayer.h"

namespace battle {
class AbilityButton;
}

namespace support {

/// Thrown when the robot finds no way on; it says why.
class BattleStall : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct RobotOptions {
    PlayStyle style = PlayStyle::sensible;
    /// Called between its moves.
    std::function<void()> watch = {};
};

/// How a battle ended.
struct BattleReport {
    bool isWin = false;
    double gameSeconds = 0;
    /// From 0 to 1: at the end, and the least that it had.
    float hallShare = 1;
    float lowestHallShare = 1;
    /// What the hall lost in each wave that hurt it, counted from 1.
    std::map<int, float> hallLosses = {};
    /// The longest game time in which nobody was hurt and no card offered, and its wave.
    double longestLull = 0;
    int waveOfLongestLull = 0;
    /// Counted from 1.
    int wave = 0;
    int waveCount = 0;
    /// The same for two battles that went the same way.
    std::string digest;
};

/// Plays a battle as a sensible player would. It reads the game's state, but acts only by touching the screen.
/// It throws when the battle stalls.
class BattleRobot {
public:
    explicit BattleRobot(Harness& game, RobotOptions options = {}) : game(game), options(std::move(options)) {}

    /// Plays the battle that is loading or running, declines revives, and returns with the finish screen open.
    BattleReport Play();
    /// False when the battle ended first.
    bool PlayUntil(const std::function<bool()>& isThere);
    /// Presses the finish screen's button, and sits through the advertisement that may follow.
    void LeaveFinishScreen();

private:
    void Observe();
    void Move();
    void DismissPopup();
    void UseAbilities();
    void Use(engine::Ref<battle::AbilityButton> button, engine::Vec3 aim);
    void WaitForFinishScreen();
    [[noreturn]] void Stall(std::string_view what);

    Harness& game;
    RobotOptions options;
    BoardFinger finger{game};
    CardPlayer cards{game, finger, options.style};
    BattleReport report;
    float damageDealt = 0;
    double lullStart = 0;
};

} // namespace support
