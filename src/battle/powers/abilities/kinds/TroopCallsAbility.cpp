#include "battle/powers/abilities/kinds/TroopCallsAbility.h"

#include "battle/turrets/troops/GarrisonTroop.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {
namespace {

constexpr float kSpeed = 1;
constexpr float kAttackRate = 1;
constexpr float kPreviewHeight = 0.4f;

} // namespace

REGISTER_COMPONENT(TroopCallsAbility)

void TroopCallsAbility::RefreshData() {
    while (std::ssize(troops) < CeilToInt(UnitCount())) {
        const auto troop = troopTemplate.Instantiate<GarrisonTroop>(GetTransform()->Position(), kNoRotation, Owner());
        troop->SetSkinSet(troopSkinSet, false);
        troop->Init(Damage(), kSpeed, Health(), kAttackRate, InGameData()->UpgradeLevel());
        troop->HaveBarracks = false;
        troop->SetActive(false);
        troops.push_back(troop);
    }
    for (const Ref<GarrisonTroop>& troop : troops) {
        if (troop->IsActive() && !troop->HasFallen()) Equip(*troop, false);
    }
}

void TroopCallsAbility::Equip(GarrisonTroop& troop, bool restoreHealth) const {
    const int level = InGameData()->UpgradeLevel();
    troop.ApplyCombatStats(Damage(), kSpeed, Health(), kAttackRate, level, restoreHealth);
    troop.SetClassType(InGameData()->StaticData().classType);
    troop.SetDamageSource(GetDamageSourceInfo());
    troop.SetVisualSkinLevel(level + 1);
}

void TroopCallsAbility::HandlePreview(Vec3 point) {
    previewGroup->SetActive(true);
    ShowSelectZone(true);
    const std::optional<AbilityPreviewPlacement> place = TryQualifiedPlacing(WithY(point, kProbeHeight));
    if (!place) return;
    previewParticle->color = place->IsTile ? kOnTileColor : kOnRoadColor;
    if (!previewParticle->IsPlaying()) previewParticle->Play();
    previewGroup->SetPosition(place->Position + kUp * kPreviewHeight);
    previewArrows->SetPosition(previewGroup->Position());
}

void TroopCallsAbility::HidePreview() {
    previewGroup->SetActive(false);
    ShowSelectZone(false);
}

void TroopCallsAbility::SetAbilityPosition(Vec3 point) {
    HidePreview();
    if (const auto place = TryQualifiedPlacing(WithY(point, kProbeHeight)))
        GetTransform()->SetPosition(place->Position);
    for (const Ref<GarrisonTroop>& troop : troops) {
        troop->SetActive(true);
        troop->SetSkinSet(troopSkinSet, true);
        Equip(*troop, true);
        troop->Spawn(GetTransform(), GetTransform());
    }
}

} // namespace battle
