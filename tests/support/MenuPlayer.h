#pragma once

#include "support/Boot.h"
#include "support/Finger.h"

namespace engine {
class Button;
}

namespace support {

/// Gets a player past whatever the main menu puts in the way, by touch.
class MenuPlayer {
public:
    explicit MenuPlayer(Harness& game) : game(game), finger(game) {}

    /// Waits for the menu, answers every popup and guide until it has been quiet for a while, and returns on the
    /// battle page. An unfinished battle is given up. It throws, naming what could be pressed, when it is stuck.
    void Settle();
    /// The same, but stops as soon as that can be pressed.
    void SettleUntil(std::string_view path);
    void AnswerUntil(const std::function<bool()>& isThere);

    /// The one button that a guide leaves to press, if any.
    static engine::Ref<engine::Button> GuidedTarget();

    /// Is called before each tap that a guide asks for.
    std::function<void()> onGuideStep;

private:
    void AnswerOnce();

    Harness& game;
    Finger finger;
};

} // namespace support
