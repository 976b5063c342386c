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
    /// It avoids towers, puts those it must take far from the road, and uses no ability.
    bool isIdle = false;
    /// Called between its moves.
    std::function<void()> watch = {};
};

/// How a battle ended.
struct BattleReport {
    bool isWin = false;
    double gameSeconds = 0;
    /// From 0 to 1: at the end, and the least that it had.
    float hallShare = 0;
    float lowestHallShare = 1;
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
    void Move();
    void DismissPopup();
    void UseAbilities();
    void Use(engine::Ref<battle::AbilityButton> button, engine::Vec3 aim);
    void WaitForFinishScreen();
    [[noreturn]] void Stall(std::string_view what);

    Harness& game;
    RobotOptions options;
    BoardFinger finger{game};
    CardPlayer cards{game, finger, options.isIdle};
    float lowestHallShare = 1;
};

} // namespace support
