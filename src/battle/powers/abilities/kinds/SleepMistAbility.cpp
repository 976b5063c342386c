#include "battle/powers/abilities/kinds/SleepMistAbility.h"

#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(SleepMistAbility)

void SleepMistAbility::AbilityAction() {
    AreaAbility::AbilityAction();
    _sleptEnemies.clear();
    ShowSelectZone(false);
    for (const Ref<BaseEnemy>& enemy : EnemyManager::Instance()->ActiveEnemies()) {
        if (Covers(*enemy)) PutToSleep(enemy);
    }
}

void SleepMistAbility::PutToSleep(Ref<BaseEnemy> enemy) {
    _sleptEnemies.emplace_back(enemy);
    enemy->Mover()->SlowDown(SlowEffect(), SleepDur());
    enemy->ApplyVisualEffect(EnemyVfxType::Sleep, SleepDur());
    enemy->Sleep(SleepDur());
}

void SleepMistAbility::OnFrame() {
    AreaAbility::OnFrame();
    if (!IsActive()) return;
    const float remaining = Duration() - TimeElapsed();
    for (const Ref<BaseEnemy>& enemy : EnemyManager::Instance()->ActiveEnemies()) {
        if (enemy->IsSlowed() || !Covers(*enemy)) continue;
        if (std::ranges::find(_sleptEnemies, enemy, &ActiveRef<BaseEnemy>::Lock) != _sleptEnemies.end()) continue;
        enemy->Mover()->SlowDown(entrySlowEffect, remaining);
        enemy->ApplyVisualEffect(EnemyVfxType::slowed, remaining);
    }
}

} // namespace battle
