#include "battle/powers/abilities/kinds/ElectricalPathAbility.h"

#include "battle/powers/abilities/ElectricalAoe.h"
#include "battle/roads/PathManager.h"

namespace battle {
namespace {

constexpr float kHeight = 0.5f;

/// Stands one object over each point, and hides the rest.
template <class T>
void ShowOver(const std::vector<Ref<Transform>>& points, const std::vector<Ref<T>>& objects) {
    for (size_t i = 0; i < objects.size(); ++i) {
        const bool hasPoint = i < points.size();
        if (hasPoint) objects[i]->GetTransform()->SetPosition(points[i]->Position() + kUp * kHeight);
        objects[i]->SetActive(hasPoint);
    }
}

} // namespace

REGISTER_COMPONENT(ElectricalPathAbility)

void ElectricalPathAbility::RefreshData() {
    while (std::ssize(electricalAOEs) < GridImpact()) {
        electricalAOEs.push_back(areaTemplate.InstantiateInactive(Owner())->GetComponent<ElectricalAoe>());
        electricalTilePreview.push_back(previewTemplate.InstantiateInactive(Owner()));
    }
    for (const Ref<ElectricalAoe>& area : electricalAOEs)
        area->Init(Damage(), FireRate(), GetDamageSourceInfo());
}

void ElectricalPathAbility::HandlePreview(Vec3 point) {
    const std::optional<AbilityPreviewPlacement> place = TryQualifiedPlacing(point);
    if (!place || place->IsTile) return HidePreview();
    SetAbilityPosition(point);
    ShowOver(points, electricalTilePreview);
}

void ElectricalPathAbility::HidePreview() {
    ShowOver({}, electricalTilePreview);
}

void ElectricalPathAbility::SetAbilityPosition(Vec3 point) {
    points = PathManager::Instance()->GetNearestRoadTiles(point, GridImpact());
}

void ElectricalPathAbility::AbilityAction() {
    BaseAbility::AbilityAction();
    HidePreview();
    ShowOver(points, electricalAOEs);
}

void ElectricalPathAbility::DeactiveAbility() {
    BaseAbility::DeactiveAbility();
    ShowOver({}, electricalAOEs);
}

} // namespace battle
