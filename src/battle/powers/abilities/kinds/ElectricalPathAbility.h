#pragma once

#include "battle/powers/abilities/BaseAbility.h"

namespace battle {

class ElectricalAoe;

/// Electrifies `GridImpact` cells of the nearest road.
class ElectricalPathAbility : public BaseAbility {
public:
    void DeactiveAbility() override;

private:
    EClipType GetSfxType() const override { return EClipType::ElectricalPath; }
    void RefreshData() override;
    void HandlePreview(Vec3 point) override;
    void HidePreview() override;
    void SetAbilityPosition(Vec3 point) override;
    void AbilityAction() override;

    /// One of each is made for every cell that it can cover.
    Prefab areaTemplate, previewTemplate;
    FIELDS(areaTemplate, previewTemplate)

    std::vector<Ref<ElectricalAoe>> electricalAOEs;
    std::vector<Ref<SceneObject>> electricalTilePreview;
    std::vector<Ref<Transform>> points;
};

} // namespace battle
