#pragma once

#include "app/time/TimeScaleHandler.h"

namespace app {

/// Stops the battle while its object is on the screen. Whatever dims the screen carries one, so a window that opens
/// over a battle needs no code for it.
class HoldsTime : public Component {
public:
    void OnEnabled() override { hold = TimeScaleHandler::HoldTime(); }
    void OnDisabled() override { hold.Release(); }

private:
    TimeHold hold;
};

} // namespace app
