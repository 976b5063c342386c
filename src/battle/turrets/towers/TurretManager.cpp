/*
 * Keeps the live lists of placed towers, support towers and board items, and beside them a record
 * per tower type that carries its in-battle level and stats. Unregistering shortens the live lists
 * but leaves the records, so a type whose towers are all gone keeps its level and still counts
 * toward the golden unlock. A tower leaves through its Destroyed event or through RemoveTurret and
 * DestroyTurret, and both ways end in the same unregister step. An upgrade changes the record
 * first and then hands its stats to the live towers of that type.
 */
#include "battle/turrets/towers/TurretManager.h"

#include "battle/BattleLesson.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/ground/placing/BaseMisc.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "data/AppData.h"

namespace battle {

namespace {

constexpr size_t kTypesThatUnlockGolden = 5;

// Measures on the ground plane, so height plays no part. The limit is exclusive: a tower exactly
// at the range is outside, and a range of 0 matches nothing.
bool IsWithin(const BaseTurret& turret, const Transform& target, float range) {
    return DistanceXZ(turret.Position(), target.Position()) < range;
}

} // namespace

REGISTER_COMPONENT(TurretManager)

void TurretManager::AddTurret(Ref<BaseTurret> turret) {
    // A second registration would subscribe again and count the tower twice in the statistics.
    if (!turret || std::ranges::count(turrets, turret) > 0) return;
    turrets.push_back(turret);
    // A tower that is destroyed without a call to this manager still drops out of the lists this
    // way.
    turret->Destroyed.Subscribe(this, &TurretManager::UnregisterTurret);
    DamageStatsService::RecordTurretPlaced(turret);
    const bool isRestored = LevelManager::Instance() && LevelManager::Instance()->isRestoring;
    // Raised before the record below exists, so a listener that looks up a type placed for the
    // first time gets null from FindRecord.
    if (!isRestored) OnTurretAdded(EnumName(turret->TurretType()));
    currentPlacingTurret = {};
    if (const auto support = turret.As<TurretSupport>()) supportTurrets.push_back(support);

    // A further tower of a known type must not add a record, which would put the type back at its
    // starting level.
    if (FindRecord(turret->TurretType())) return BetterDebug::Log("Turret data already exists");
    // Not the live stats: a support tower may have raised those already.
    const StatList& stats = turret->TurretData().stats;
    // Both start from the design stats. Upgrades overwrite stats, while baseStats stays as the
    // fixed starting point for GetUpgradedStats.
    placedTurretsData.push_back({.turretType = turret->TurretType(), .stats = stats, .baseStats = stats});
}

void TurretManager::AddMisc(Ref<BaseMisc> misc) {
    if (!misc || std::ranges::count(miscs, misc) > 0) return;
    miscs.push_back(misc);
    misc->Destroyed.Subscribe(this, &TurretManager::UnregisterMisc);
    // Holds the position at placement. The entry stays when the item is unregistered, whereas
    // MiscSaveData reads the live list.
    placedMiscData.push_back({misc->MiscType(), misc->Position()});
}

void TurretManager::UnregisterTurret(Ref<BaseTurret> turret) {
    turret->Destroyed.Unsubscribe(this);
    std::erase(turrets, turret);
    // The support list holds its own reference to the same tower, so both lists must be cleared
    // together.
    std::erase_if(supportTurrets, [&](const Ref<TurretSupport>& support) { return support == turret; });
}

void TurretManager::UnregisterMisc(Ref<BaseMisc> misc) {
    misc->Destroyed.Unsubscribe(this);
    std::erase(miscs, misc);
}

void TurretManager::RemoveTurret(Ref<BaseTurret> turret) {
    // The check for registration keeps the removal from being recorded twice for one tower.
    if (!turret || std::ranges::count(turrets, turret) == 0) return;
    UnregisterTurret(turret);
    DamageStatsService::RecordTurretRemoved(turret);
}

void TurretManager::DestroyTurret(Ref<BaseTurret> turret) {
    if (!turret) return;
    // Unregistering comes first, so a support tower is already off the support list when its own
    // removal asks the others on that list to buff again.
    RemoveTurret(turret);
    turret->RemoveTurret();
}

void TurretManager::DestroyMisc(Ref<BaseMisc> misc) {
    if (!misc) return;
    UnregisterMisc(misc);
    misc->RemoveMisc();
}

void TurretManager::UpgradeTurrets(TurretType type) {
    const auto record = std::ranges::find(placedTurretsData, type, &PlacedTurretData::turretType);
    if (record == placedTurretsData.end()) return BetterDebug::LogWarning("Missing turret");
    if (record->MaxLevelReached()) return;
    ++record->currentLevel;
    // Levels count from 0 here and from 1 in the statistics: going from 0 to 1 is reported as
    // level 2, and the maximum is shifted by one in the same way.
    DamageStatsService::RecordTurretLevel(type, record->currentLevel + 1, PlacedTurretData::MaxUpgradeLevel + 1);
    // Works from the stats of the previous level as well as the base stats, so levels have to be
    // applied one at a time and in order.
    record->stats = AppData::Instance()->GetUpgradedStats(record->currentLevel, type, record->stats, record->baseStats);
    for (const Ref<BaseTurret>& turret : GetTurretsByType(type))
        turret->UpgradeTurret(record->stats);
}

bool TurretManager::IsTurretInRange(Ref<Transform> target, float range) const {
    return target && std::ranges::any_of(
                         turrets, [&](const Ref<BaseTurret>& turret) { return IsWithin(*turret, *target, range); });
}

// Takes the first matches in registration order, not the nearest. With three towers in range and a
// count of 2, the two registered first go; a count of 0 or less destroys none.
void TurretManager::DestroyTurretsInRange(Ref<Transform> target, float range, int count) {
    if (!target) return;
    // Gathered first because DestroyTurret erases from turrets, which would invalidate the loop
    // over it.
    std::vector<Ref<BaseTurret>> doomed;
    for (const Ref<BaseTurret>& turret : turrets) {
        if (std::ssize(doomed) < count && IsWithin(*turret, *target, range)) doomed.push_back(turret);
    }
    for (const Ref<BaseTurret>& turret : doomed)
        DestroyTurret(turret);
}

std::vector<Ref<BaseTurret>> TurretManager::GetTurretsByType(TurretType type) const {
    std::vector<Ref<BaseTurret>> found = turrets;
    std::erase_if(found, [type](const Ref<BaseTurret>& turret) { return turret->TurretType() != type; });
    return found;
}

const PlacedTurretData* TurretManager::FindRecord(TurretType type) const {
    const auto record = std::ranges::find(placedTurretsData, type, &PlacedTurretData::turretType);
    // The pointer leads into placedTurretsData, so it must not be kept across the first placement
    // of another type, which can move the records.
    return record == placedTurretsData.end() ? nullptr : &*record;
}

std::optional<int> TurretManager::NextInBattleLevel(TurretType type) {
    const PlacedTurretData* record = IsExist() ? Instance()->FindRecord(type) : nullptr;
    if (!record) return std::nullopt;
    const auto lesson = BattleLesson::Running();
    // A type at level 0 gives 1, or 2 while the running lesson shows its two-level card.
    return record->currentLevel + (lesson && lesson->ShouldShowTwoLevelVulcanUpgradeCard(type) ? 2 : 1);
}

int TurretManager::GetTurretCurrentLevel(TurretType type) const {
    const PlacedTurretData* record = FindRecord(type);
    // A result of 0 can mean a type that was never placed or one not yet upgraded; FindRecord
    // tells them apart.
    return record ? record->currentLevel : 0;
}

const StatList& TurretManager::GetTurretStatsByType(TurretType type) const {
    const PlacedTurretData* record = FindRecord(type);
    if (!record) throw std::out_of_range(fmt::format("no {} has been placed", EnumName(type)));
    return record->stats;
}

std::vector<TurretType> TurretManager::GetAllTurretsByType() const {
    std::vector<TurretType> types;
    for (const PlacedTurretData& record : placedTurretsData)
        types.push_back(record.turretType);
    return types;
}

bool TurretManager::IsGoldenUnlocked() const {
    return placedTurretsData.size() >= kTypesThatUnlockGolden;
}

std::vector<TurretSaveData> TurretManager::TurretSaveData() const {
    // The data:: prefix is needed, since inside the class the plain name finds this method instead
    // of the type.
    std::vector<data::TurretSaveData> records;
    for (const Ref<BaseTurret>& turret : turrets) {
        records.push_back(
            {turret->TurretType(), turret->GetClassType(), turret->Position(), turret->GetTransform()->Rotation()});
    }
    return records;
}

std::vector<MiscSaveData> TurretManager::MiscSaveData() const {
    std::vector<data::MiscSaveData> records;
    for (const Ref<BaseMisc>& misc : miscs)
        records.push_back({misc->MiscType(), misc->Position()});
    return records;
}

} // namespace battle
