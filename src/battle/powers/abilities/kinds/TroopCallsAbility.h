#pragma once

#include "battle/powers/abilities/BaseAbility.h"
#include "data/design/enemies/SkinSet.h"

namespace battle {

class GarrisonTroop;

/// Calls a squad of soldiers to a spot. They stay until they fall; the next use brings all of them back.
class TroopCallsAbility : public BaseAbility {
private:
    EClipType GetSfxType() const override { return EClipType::TroopCalls; }
    void RefreshData() override;
    void HandlePreview(Vec3 point) override;
    void HidePreview() override;
    void SetAbilityPosition(Vec3 point) override;

    void Equip(GarrisonTroop& troop, bool restoreHealth) const;

    Prefab troopTemplate;
    Asset<TroopSkinSet> troopSkinSet;
    Ref<Transform> previewGroup, previewArrows;
    Ref<ParticleSystem> previewParticle;
    FIELDS(troopTemplate, troopSkinSet, previewGroup, previewArrows, previewParticle)

    std::vector<Ref<GarrisonTroop>> troops;
};

} // namespace battle
