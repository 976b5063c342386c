#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace battle {

class ConnectedRoadDirectionTargetProvider;

/// Spare: the bowling tower fights with `BowlingWeapon`. Rolls a ball down the run of road on which its provider found
/// the target.
class BowlingPathProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    void PlayFeedback(const WeaponContext& context) const;

    Ref<ConnectedRoadDirectionTargetProvider> pathProvider;
    OptionalRef<Transform> firePoint;
    std::vector<Ref<Transform>> doorParts, bodyParts;
    float fallbackStunDuration = 0;
    FIELDS(pathProvider, firePoint, doorParts, bodyParts, fallbackStunDuration)
};

} // namespace battle
