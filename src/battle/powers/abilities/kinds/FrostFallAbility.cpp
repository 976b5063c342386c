#include "battle/powers/abilities/kinds/FrostFallAbility.h"

#include "battle/damage/IKillable.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/enemies/units/EnemyManager.h"

namespace battle {
namespace {

constexpr float kSlowSeconds = 2;

} // namespace

REGISTER_COMPONENT(FrostFallAbility)

void FrostFallAbility::OnFrame() {
    AreaAbility::OnFrame();
    if (IsActive() && clock.Advance(FireRate())) Strike();
}

void FrostFallAbility::Strike() {
    EnemyManager::Instance()->AllEnemies(targets);
    for (const Ref<IKillable>& target : targets) {
        if (!Covers(*target)) continue;
        Hurt(*target, Damage());
        if (const Ref<BaseMover> mover = target->GetActiveMover()) mover->SlowDown(SlowEffect(), kSlowSeconds);
        target->ApplyVisualEffect(EnemyVfxType::Freeze, kSlowSeconds);
    }
}

} // namespace battle
