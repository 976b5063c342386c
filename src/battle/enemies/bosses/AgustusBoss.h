#pragma once

#include "battle/enemies/bosses/BaseBoss.h"

namespace battle {

/// Builds up rage over several attacks, then strikes everything in reach.
class AgustusBoss : public BaseBoss {
public:
    void Init(const BossData& data, int path, const BossLevelData* levelRow) override;

private:
    void ShowAttack() override;
    void EndRage();

    int rageCount = 5;
    float rageDuration = 0;
    FIELDS(rageCount, rageDuration)

    int triggeredRage = 0;
    bool readyToRage = false;
    bool isRaging = false;
};

} // namespace battle
