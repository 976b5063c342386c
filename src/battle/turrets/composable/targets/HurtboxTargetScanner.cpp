#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"

#include "battle/core/board/BoardGeometry.h"
#include "battle/turrets/composable/WeaponContext.h"

namespace battle {

void HurtboxTargetScanner::Collect(const WeaponContext& context, LayerMask targetLayer, TargetType targetType,
                                   std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange) {
    buffer.clear();
    if (context.Origin)
        CollectAround(context.Origin->Position(), targetLayer, targetType, buffer, minimumRange, maximumRange);
}

void HurtboxTargetScanner::CollectAround(Vec3 origin, LayerMask targetLayer, TargetType targetType,
                                         std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange) {
    buffer.clear();
    for (const Ref<Hurtbox>& hurtbox : Hurtbox::AllHurtBoxes()) {
        if (!hurtbox) continue;
        // The distance rules out the most for the least.
        const float distance = DistanceXZ(origin, hurtbox->GetTransform()->Position());
        if (distance < minimumRange || (maximumRange >= 0 && distance > maximumRange)) continue;
        if (CanTarget(hurtbox, targetLayer, targetType)) buffer.push_back(hurtbox);
    }
}

bool HurtboxTargetScanner::CanTarget(Ref<Hurtbox> hurtbox, LayerMask targetLayer, TargetType targetType) {
    if (!hurtbox || hurtbox->DisableHurtBox() || !hurtbox->IsTargetable()) return false;
    if (!SharesKind(hurtbox->targetType, targetType) || !targetLayer.Has(hurtbox->Owner()->GetLayer())) return false;
    const Ref<IKillable> unit = hurtbox->Killable();
    return unit && !unit->IsDead();
}

} // namespace battle
