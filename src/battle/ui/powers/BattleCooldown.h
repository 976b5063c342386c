#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// An end time on the battle clock, which stands still in a pause and jumps when a wave is called early.
class BattleCooldown {
public:
    void Start(float seconds);
    /// Never below 0.
    float SecondsLeft() const;
    bool IsRunning() const { return SecondsLeft() > 0; }

private:
    DateTime end;
};

/// "12 s", in the language of the player.
std::string SecondsText(float seconds);

} // namespace battle
