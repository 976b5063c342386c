#pragma once

#include "battle/powers/abilities/AreaAbility.h"
#include "battle/turrets/weapons/traps/PulseClock.h"

namespace battle {

/// Hail that keeps hurting and slowing everything in an area, on the ground or in the air.
class FrostFallAbility : public AreaAbility {
public:
    void OnFrame() override;

private:
    EClipType GetSfxType() const override { return EClipType::FrostFall; }
    void Strike();

    /// It runs on from one use to the next.
    PulseClock clock;
    std::vector<Ref<IKillable>> targets;
};

} // namespace battle
