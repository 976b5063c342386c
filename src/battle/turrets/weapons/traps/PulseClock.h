#pragma once

namespace battle {

/// Tells when an interval has passed. Beats that a long frame has missed are never made up.
class PulseClock {
public:
    bool Advance(float interval);

private:
    float time = 0;
};

} // namespace battle
