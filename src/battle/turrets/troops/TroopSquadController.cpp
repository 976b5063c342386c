#include "battle/turrets/troops/TroopSquadController.h"

#include "battle/enemies/units/EnemyManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/troops/BaseTroop.h"
#include "battle/turrets/troops/GarrisonFlagController.h"

namespace battle {

REGISTER_COMPONENT(TroopSquadController)

void TroopSquadController::Bind(Ref<BaseTurret> turret, Ref<GarrisonFlagController> flag) {
    StopListening();
    owner = turret;
    flagController = flag;
    if (IsActiveAndEnabled()) Listen();
}

void TroopSquadController::OnEnabled() {
    Listen();
}

void TroopSquadController::OnDisabled() {
    StopListening();
}

void TroopSquadController::Listen() {
    EnemyManager::OnEleminateWave().Subscribe(this, &TroopSquadController::RefreshAll);
    if (flagController) flagController->ValidityChanged.Subscribe(this, &TroopSquadController::HandleValidityChanged);
}

void TroopSquadController::StopListening() {
    EnemyManager::OnEleminateWave().Unsubscribe(this);
    if (flagController) flagController->ValidityChanged.Unsubscribe(this);
}

void TroopSquadController::ApplyStats(const StatList& stats, bool restoreHealth) {
    damage = StatValue(stats, StatTypes::Damage);
    maxHealth = StatValue(stats, StatTypes::MaxHealth);
    attackRate = StatValue(stats, StatTypes::AttackRate);
    critChance = StatValue(stats, StatTypes::CritChance);
    if (!owner) return;
    for (const Ref<BaseTroop>& troop : troops)
        ApplyStatsTo(*troop, restoreHealth);
}

void TroopSquadController::ApplyStatsTo(BaseTroop& troop, bool restoreHealth) const {
    troop.SetSkinSet(troopSkinSet, false);
    troop.ApplyCombatStats(damage, movementSpeed, maxHealth, attackRate, owner->UpgradeLevel(), restoreHealth,
                           critChance);
    troop.SetDamageSource(DamageSourceInfo::FromTurret(owner.Get()));
    troop.SetClassType(owner->GetClassType());
    troop.SetVisualSkinLevel(GetVisualSkinLevel());
}

// A tower in the player's hand fields nobody.
bool TroopSquadController::CanDeploy() const {
    return owner && owner->IsPlaced() && flagController && flagController->HasValidFlag();
}

void TroopSquadController::Deploy(BaseTroop& troop) const {
    ApplyStatsTo(troop, true);
    troop.Spawn(owner->GetTransform(), flagController->CurrentFlagPoint());
}

bool TroopSquadController::SpawnAll() {
    if (!CanDeploy()) return false;
    for (const Ref<BaseTroop>& troop : troops)
        Deploy(*troop);
    return true;
}

void TroopSquadController::RefreshAll() {
    if (!flagController || !flagController->ValidateCurrentFlag() || !CanDeploy()) return;
    for (const Ref<BaseTroop>& troop : troops) {
        if (troop->HasFallen()) {
            Deploy(*troop);
        } else {
            ApplyStatsTo(*troop, true);
        }
    }
}

void TroopSquadController::SetSquadActive(bool active) {
    for (const Ref<BaseTroop>& troop : troops) {
        if (!active) {
            troop->SetActive(false);
        } else if (!troop->HasEverSpawned()) {
            if (CanDeploy()) Deploy(*troop);
        } else if (!troop->HasFallen()) {
            troop->SetActive(true);
        }
    }
}

void TroopSquadController::NotifyFlagChanged() {
    if (!flagController || !flagController->HasValidFlag()) return;
    for (const Ref<BaseTroop>& troop : troops)
        troop->OnFlagChanged(flagController->CurrentFlagPoint());
}

void TroopSquadController::HandleValidityChanged(bool isValid) {
    SetSquadActive(isValid);
    NotifyFlagChanged();
}

int TroopSquadController::GetVisualSkinLevel() const {
    if (!owner || owner->UpgradeViews().empty()) return 1;
    return std::clamp(owner->UpgradeLevel() / 2, 0, static_cast<int>(owner->UpgradeViews().size()) - 1) + 1;
}

} // namespace battle
