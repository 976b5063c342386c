#pragma once

#include "engine/core/Random.h"
#include "support/Finger.h"

namespace support {

/// Gets from any state of the game to the main menu's battle page, by touch. It tries the usual ways out first, and
/// anything else when they do not help.
class WayHome {
public:
    explicit WayHome(Harness& game) : game(game), finger(game) {}

    /// At a dead end it throws, naming what could be pressed.
    void Find();

private:
    void TryOnce();
    bool PressWayOut(const std::vector<engine::Ref<engine::SceneObject>>& controls);
    [[noreturn]] void ThrowDeadEnd();

    Harness& game;
    Finger finger;
    engine::Rng random;
};

} // namespace support
