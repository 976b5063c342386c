/*
 * Turns the registered hurtboxes into a list of those a tower may hit. Collect takes the centre
 * from the weapon's context and hands over to CollectAround, which finds hurtboxes in one of two
 * ways and puts both through the same filter. CanTarget is the part of that filter without
 * distance, and the sweeping rules call it directly.
 */
#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"

#include "battle/ground/BoardGeometry.h"
#include "battle/turrets/composable/WeaponContext.h"

#include <algorithm>
#include <iterator>

namespace battle {

namespace {
/// Up to here, asking the tiles around is cheaper than walking every hurtbox.
constexpr float kShortRange = 1.5f;
} // namespace

void HurtboxTargetScanner::Collect(const WeaponContext& context, LayerMask targetLayer, TargetType targetType,
                                   std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange) {
    // Cleared here as well, because without an origin CollectAround does not run and the last
    // result would remain.
    buffer.clear();
    if (context.Origin)
        CollectAround(context.Origin->Position(), targetLayer, targetType, buffer, minimumRange, maximumRange);
}

void HurtboxTargetScanner::CollectAround(Vec3 origin, LayerMask targetLayer, TargetType targetType,
                                         std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange) {
    const auto isOut = [&](const Ref<Hurtbox>& hurtbox) {
        if (!hurtbox) return true;
        // The distance rules out the most for the least.
        const float distance = DistanceXZ(origin, hurtbox->GetTransform()->Position());
        if (distance < minimumRange || (maximumRange >= 0 && distance > maximumRange)) return true;
        return !CanTarget(hurtbox, targetLayer, targetType);
    };
    // A maximum of 1.5 still asks the tiles, 1.6 walks the whole list, and so does a negative one,
    // which means no bound.
    if (maximumRange >= 0 && maximumRange <= kShortRange) {
        Hurtbox::CollectNear(origin, maximumRange, buffer, targetLayer);
        // CollectNear is told neither the minimum range nor the target kinds, so its result needs
        // the filter too.
        std::erase_if(buffer, isOut);
    } else {
        buffer.clear();
        std::ranges::remove_copy_if(Hurtbox::AllHurtBoxes(), std::back_inserter(buffer), isOut);
    }
}

bool HurtboxTargetScanner::CanTarget(Ref<Hurtbox> hurtbox, LayerMask targetLayer, TargetType targetType) {
    if (!hurtbox || hurtbox->DisableHurtBox() || !hurtbox->IsTargetable()) return false;
    // The layer is that of the hurtbox's owner, not of the unit it belongs to.
    if (!SharesKind(hurtbox->targetType, targetType) || !targetLayer.Has(hurtbox->Owner()->GetLayer())) return false;
    const Ref<IKillable> unit = hurtbox->Killable();
    return unit && !unit->IsDead();
}

} // namespace battle
