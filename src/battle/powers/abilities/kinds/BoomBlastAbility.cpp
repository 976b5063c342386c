#include "battle/powers/abilities/kinds/BoomBlastAbility.h"

#include "battle/damage/IKillable.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/enemies/units/EnemyManager.h"

namespace battle {
namespace {

constexpr float kSecondsBetweenBurns = 1;

bool IsOnTheGround(const IKillable& unit) {
    const Ref<BaseMover> mover = unit.GetActiveMover();
    return mover && mover->TargetType() == TargetType::Ground;
}

} // namespace

REGISTER_COMPONENT(BoomBlastAbility)

void BoomBlastAbility::AbilityAction() {
    AreaAbility::AbilityAction();
    std::vector<ActiveRef<IKillable>> targets;
    for (const Ref<IKillable>& unit : EnemyManager::Instance()->AllEnemies()) {
        if (Covers(*unit) && IsOnTheGround(*unit)) targets.emplace_back(unit);
    }
    if (targets.empty()) return;

    Start(Burn(targets, IgniteDuration()));
    for (const ActiveRef<IKillable>& target : targets) {
        if (target) Hurt(*target, Damage());
        if (target) target->ApplyVisualEffect(EnemyVfxType::Ignite, IgniteDuration());
    }
}

Task<> BoomBlastAbility::Burn(std::vector<ActiveRef<IKillable>> targets, float seconds) {
    for (float left = seconds - kSecondsBetweenBurns; left > 0; left -= kSecondsBetweenBurns) {
        co_await Seconds(kSecondsBetweenBurns);
        for (const ActiveRef<IKillable>& target : targets) {
            if (target && !target->IsDead()) Hurt(*target, IgniteDamage());
        }
    }
}

} // namespace battle
