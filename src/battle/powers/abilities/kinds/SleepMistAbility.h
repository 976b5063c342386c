#pragma once

#include "battle/powers/abilities/AreaAbility.h"

namespace battle {

class BaseEnemy;

/// Puts the enemies in an area to sleep, and slows those that walk in later. Bosses are not affected.
class SleepMistAbility : public AreaAbility {
public:
    void OnFrame() override;

private:
    EClipType GetSfxType() const override { return EClipType::SleepMist; }
    void AbilityAction() override;
    void PutToSleep(Ref<BaseEnemy> enemy);

    /// A percentage.
    float entrySlowEffect = 15;
    FIELDS(entrySlowEffect)

    std::vector<ActiveRef<BaseEnemy>> _sleptEnemies;
};

} // namespace battle
