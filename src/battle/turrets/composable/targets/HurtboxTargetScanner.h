#pragma once

#include "battle/damage/Hurtbox.h"

namespace battle {

class WeaponContext;

/// The filter that targeting rules start from: which hurtboxes a tower may hit.
class HurtboxTargetScanner {
public:
    /// Fills the buffer with those in the ring around the context's origin, oldest first. Both bounds are inclusive,
    /// and a negative maximum is no bound.
    static void Collect(const WeaponContext& context, LayerMask targetLayer, TargetType targetType,
                        std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange);
    static void CollectAround(Vec3 origin, LayerMask targetLayer, TargetType targetType,
                              std::vector<Ref<Hurtbox>>& buffer, float minimumRange, float maximumRange);
    static bool CanTarget(Ref<Hurtbox> hurtbox, LayerMask targetLayer, TargetType targetType);
};

} // namespace battle
