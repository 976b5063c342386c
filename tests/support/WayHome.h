#pragma once

#include "engine/core/Random.h"
#include "support/Finger.h"

namespace support {

/// Gets from any state of the game to the main menu's battle page, by touch. It tries the usual ways out first, and
/// anything else when they do not help.
class WayHome {
public:
    /// With `fightsOn` it never gives a battle up, and so shows that the battle can still come to an end.
    explicit WayHome(Harness& game, bool fightsOn = false) : game(game), finger(game), fightsOn(fightsOn) {}

    /// At a dead end it throws, naming what could be pressed.
    void Find();

private:
    void TryOnce();
    bool PressWayOut(const std::vector<engine::Ref<engine::SceneObject>>& controls);
    [[noreturn]] void ThrowDeadEnd();

    Harness& game;
    Finger finger;
    bool fightsOn;
    engine::Rng random;
};

} // namespace support
