#pragma once

#include <string>

namespace support {

class Harness;

/// While it lives, it checks in every battle that time stands still under a window, and runs on once nothing lies over
/// the battle any more. It throws when not.
class BattleClock {
public:
    explicit BattleClock(Harness& game);
    ~BattleClock();
    BattleClock(const BattleClock&) = delete;
    BattleClock& operator=(const BattleClock&) = delete;

private:
    void Look();

    Harness& game;
    int frame = 0;
    /// What lay over the battle at the last look.
    std::string cover;
    int looksRunningOn = 0;
    double battleTime = 0;
    double lastChange = 0;
};

} // namespace support
