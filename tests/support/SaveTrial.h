#pragma once

#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "support/Finger.h"

namespace support {

/// Presses whatever the menu offers to a rich player, while the disk is full and services fail now and then, and looks
/// at every save that reaches the disk, for the game may be killed after any of them. It throws when one holds a
/// payment without what it bought.
class SaveTrial {
public:
    SaveTrial(Harness& game, uint64_t seed);

    void Play(int presses);

private:
    class Recorder;

    void BreakServices();
    void PressSomething();
    void ReturnToMenu();
    void CheckSaves();

    Harness& game;
    Finger finger;
    engine::Rng random;
    std::shared_ptr<Recorder> recorder;
    engine::Json lastSave;
    std::map<std::string, int> presses;
    std::string lastPress;
};

} // namespace support
