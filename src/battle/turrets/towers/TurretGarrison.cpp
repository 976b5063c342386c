/*
 * Runs a tower that fights through troops gathered at a flag on a road. Placing deploys them, new
 * stats are handed on to them, and moving the tower off its post hides them until it is back.
 * Nearly every step branches on squad mode: with both controllers the work goes to them, otherwise
 * the tower handles its own troops and first checks that a road is in range.
 */
#include "battle/turrets/towers/TurretGarrison.h"

#include "battle/enemies/units/EnemyManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "battle/turrets/troops/GarrisonFlagController.h"
#include "battle/turrets/troops/GarrisonTroop.h"
#include "battle/turrets/troops/TroopSquadController.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kRoadRangeMargin = 0.01f;
constexpr float kSamePlace = 0.01f;
} // namespace

REGISTER_COMPONENT(TurretGarrison)
REGISTER_COMPONENT(TurretDroneLucher)

void TurretGarrison::OnEnabled() {
    // With a squad controller, the tower does not refresh its troops on this event.
    if (!squadController) EnemyManager::OnEleminateWave().Subscribe(this, &TurretGarrison::RefreshTroops);
}

void TurretGarrison::OnDisabled() {
    EnemyManager::OnEleminateWave().Unsubscribe(this);
}

void TurretGarrison::SetTurretData(const StatList& stats) {
    BaseTurret::SetTurretData(stats);
    // Buffs reach this point too, through RebuildStats, so the squad gets its new stats without
    // having its health restored.
    if (IsSquadMode()) return BindSquad(false);
    for (const Ref<GarrisonTroop>& troop : troops)
        ApplyLegacyTroopStats(*troop);
}

void TurretGarrison::UpgradeTurret(const StatList& stats) {
    BaseTurret::UpgradeTurret(stats);
    // Comes after the base upgrade, so the troops are refreshed with the new stats.
    RefreshTroops();
    PlayLevelupForTroops();
}

void TurretGarrison::PlayLevelupForTroops() {
    for (const Ref<GarrisonTroop>& troop : troops)
        troop->PlayUpgradeRoutine();
}

Task<> TurretGarrison::PlaceItem() {
    co_await BaseTurret::PlaceItem();
    // Set only once the placing has finished; OnLateFrame measures from here.
    deployedAt = Position();
    if (IsSquadMode()) {
        DeploySquad();
    } else {
        DeployOwnTroops();
    }
}

/// The troops and the flag are parts of the tower, and would slide over the board with it.
void TurretGarrison::OnLateFrame() {
    BaseTurret::OnLateFrame();
    const bool isAtItsPost = deployedAt && DistanceXZ(*deployedAt, Position()) < kSamePlace;
    // Acts only when the state changes. The flag starts as true, so a tower that has not been
    // deployed hides its troops on its first late frame.
    if (std::exchange(areTroopsShown, isAtItsPost) != isAtItsPost) ShowTroops(isAtItsPost);
}

void TurretGarrison::ShowTroops(bool shown) {
    GetFlagPoint()->SetActive(shown);
    if (IsSquadMode()) return squadController->SetSquadActive(shown && flagController->HasValidFlag());
    const bool isInRange = CheckRoadForFlag();
    // Troops that never spawned or have fallen stay hidden when the tower returns to its post.
    for (const Ref<GarrisonTroop>& troop : troops)
        troop->SetActive(shown && isInRange && troop->HasEverSpawned() && !troop->HasFallen());
}

// Needs both controllers. It is repeated on every change of stats, and only DeploySquad asks for
// health to be restored.
void TurretGarrison::BindSquad(bool restoreHealth) {
    flagController->Bind(this);
    flagController->ApplyRange(StatValueOf(StatTypes::MaxAttackRange));
    squadController->Bind(this, flagController);
    squadController->ApplyStats(TurretStats(), restoreHealth);
}

void TurretGarrison::DeploySquad() {
    BindSquad(true);
    if (flagController->TrySelectNearestRoadPoint()) {
        squadController->SpawnAll();
    } else {
        squadController->SetSquadActive(false);
    }
}

void TurretGarrison::DeployOwnTroops() {
    if (!CheckRoadForFlag()) return;
    // The flag moves before any troop spawns, since each is sent to it.
    currentFlagPoint->SetPosition(PathManager::Instance()->GetNearestRoad(Position())->Position());
    for (const Ref<GarrisonTroop>& troop : troops) {
        troop->SetSkinSet(troopSkinSet, false);
        troop->Init(StatValueOf(StatTypes::Damage), LegacyTroopMovementSpeed, StatValueOf(StatTypes::MaxHealth),
                    StatValueOf(StatTypes::AttackRate), UpgradeLevel(), StatValueOf(StatTypes::CritChance));
        Enlist(*troop);
        troop->SetVisualSkinLevel(GetCurrentSkinVisualLevel());
        // Spawning comes last, when the troop already has its stats, damage source, class and
        // skin.
        troop->Spawn(GetTransform(), currentFlagPoint);
    }
}

// More than a test: it also switches the sleep effect and hides the troops when no road is near
// enough. The margin makes a road at the very edge count as out of range. With a range of 2.5, a
// road 2.48 away passes, and one 2.495 away fails.
bool TurretGarrison::CheckRoadForFlag() {
    const std::vector<Vec3> roads = NearestFirst(RoadCells(), Position());
    const bool outOfRange = roads.empty() || GetFlagRange() < DistanceXZ(roads.front(), Position()) + kRoadRangeMargin;
    if (sleepVfx) sleepVfx->SetActive(outOfRange);
    if (!outOfRange) return true;
    for (const Ref<GarrisonTroop>& troop : troops)
        troop->SetActive(false);
    return false;
}

void TurretGarrison::RefreshTroops() {
    if (!IsSquadMode()) return RefreshOwnTroops();
    // Binding first gives the squad the current stats and flag range before it is refreshed.
    BindSquad(false);
    squadController->RefreshAll();
    PlayTroopSpawnAnimation();
}

void TurretGarrison::RefreshOwnTroops() {
    // With no road in range the troops stay asleep, and neither the refresh nor the pulse happens.
    if (!CheckRoadForFlag()) return;
    for (const Ref<GarrisonTroop>& troop : troops) {
        troop->SetSkinSet(troopSkinSet, true);
        ApplyLegacyTroopStats(*troop);
        troop->Refresh(UpgradeLevel());
        troop->SetVisualSkinLevel(GetCurrentSkinVisualLevel());
    }
    PlayTroopSpawnAnimation();
}

void TurretGarrison::ApplyLegacyTroopStats(GarrisonTroop& troop) const {
    troop.ApplyCombatStats(StatValueOf(StatTypes::Damage), LegacyTroopMovementSpeed, StatValueOf(StatTypes::MaxHealth),
                           StatValueOf(StatTypes::AttackRate), UpgradeLevel(), false,
                           StatValueOf(StatTypes::CritChance));
    Enlist(troop);
}

void TurretGarrison::Enlist(GarrisonTroop& troop) const {
    troop.SetDamageSource(DamageSourceInfo::FromTurret(this));
    troop.SetClassType(GetClassType());
}

// Skin levels count from 1. Without upgrade views, upgrade level 2 gives 3. With three views, tier
// 1 gives 2, and any tier from 2 up gives 3.
int TurretGarrison::GetCurrentSkinVisualLevel() const {
    if (upgradeViews.empty()) return UpgradeLevel() + 1;
    return std::min(ViewTier() + 1, static_cast<int>(upgradeViews.size()));
}

void TurretGarrison::PlayTroopSpawnAnimation() {
    const Ref<SceneObject> model = AtTier(upgradeViews, ViewTier());
    if (!model || model->ChildCount() == 0) return;
    const Ref<Transform> body = model->Child(0)->GetTransform();
    // Ends a pulse still running, so that quick repeats do not punch the same scale together.
    TweenUtils::DOKill(body, true);
    TweenUtils::DOPunchScale(body, spawnScalePunch, spawnPulseDuration, {.ease = spawnPulseEase});
}

// A garrison shows its rectangle instead of a circle, so the radius is ignored.
void TurretGarrison::ActiveRangeRadius(bool active, float /*targetRadius*/) {
    if (rangeRadius) rangeRadius->ActiveRectangle(active);
}

void TurretGarrison::SetFlagPoint(Ref<Transform> point) {
    if (IsSquadMode()) {
        flagController->SetFlagPoint(point);
        return squadController->NotifyFlagChanged();
    }
    // Only the position is taken over. The troops keep following the tower's own flag, not the
    // point passed in.
    currentFlagPoint->SetPosition(point->Position());
    for (const Ref<GarrisonTroop>& troop : troops)
        troop->OnFlagChanged(currentFlagPoint);
}

Ref<Transform> TurretGarrison::GetFlagPoint() const {
    if (flagController) return flagController->CurrentFlagPoint();
    return currentFlagPoint;
}

float TurretGarrison::GetFlagRange() const {
    // Without a flag controller, a MaxAttackRange of 2 and the default addition of 1 give a range
    // of 3.
    return flagController ? flagController->FlagRange() : StatValueOf(StatTypes::MaxAttackRange) + flagRadiusAdditional;
}

} // namespace battle
