#pragma once

#include "battle/enemies/bosses/BaseBoss.h"

namespace battle {

/// Waits, charges down the road and rams everything in reach. From then on it is an ordinary boss.
class BigHornBoss : public BaseBoss {
    void DoLogic() override;
    void ShowAttack() override;
    void Rush();
    Task<> Push();

    float runDelay = 1.5f;
    float pushDuration = 1;
    FIELDS(runDelay, pushDuration)

    bool attacked = false;
    bool isPushing = false;
    float delayTime = 0;
};

} // namespace battle
