/*
 * Derives a tower's current stats from its type's stats and two lists of raises, one from support
 * buffs and one from extra range. No raise is written into the current stats directly. A change
 * edits a list, and RebuildStats then works everything out again from typeStats, so taking a raise
 * away leaves no rounding error. SetTurretData passes the result on to the weapon, the tower's own
 * fields and the range radius.
 */
#include "battle/turrets/support/BuffDetector.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {

// AttackRange wins when the list holds both kinds of range.
float RangeIn(const StatList& stats) {
    const StatData* range = FindStat(stats, StatTypes::AttackRange);
    return range ? range->statValue : StatValue(stats, StatTypes::MaxAttackRange);
}

} // namespace

StatData BaseTurret::GetStatOfType(StatTypes type) const {
    const StatData* stat = FindStat(turretStats, type);
    return stat ? *stat : StatData{};
}

void BaseTurret::SetTurretData(const StatList& stats) {
    turretStats = stats;
    if (weapon) weapon->ApplyStats(turretStats, turretData.projectileType);
    for (const StatData& stat : turretStats)
        SetStats(stat);
    if (rangeRadius && turretData.hasRange) {
        radius = RangeIn(turretStats) + RangeModifier();
        // The base radius leaves range raises out, so while there are any it is read from
        // typeStats instead of the raised list.
        baseRadius = rangeRaises.empty() ? radius : RangeIn(typeStats) + RangeModifier();
    }
    StatsChanged(turretStats);
}

void BaseTurret::RebuildStats() {
    StatList stats = typeStats;
    ApplyRaises(stats, buffRaises);
    ApplyRaises(stats, rangeRaises);
    SetTurretData(stats);
}

bool BaseTurret::RequireStat(StatTypes type) const {
    if (HasStat(type)) return true;
    BetterDebug::LogWarning(fmt::format("Stat not found: {}", EnumName(type)));
    return false;
}

void BaseTurret::ModifyStat(StatTypes type, float percent) {
    if (!RequireStat(type)) return;
    buffRaises.push_back({type, percent});
    RebuildStats();
}

void BaseTurret::RemoveStat(StatTypes type) {
    // Rebuilds only if a raise was really taken out. Range raises are in the other list and stay.
    if (std::erase_if(buffRaises, [type](const StatRaise& raise) { return raise.stat == type; }) > 0) RebuildStats();
}

void BaseTurret::ModifyStatExtraRange(StatTypes type, float percent) {
    if (RequireStat(type)) pendingRaises.push_back(Start(RaiseAfterLanding({type, percent})));
}

void BaseTurret::ModifyRangeStat(float percent) {
    ModifyStatExtraRange(StatTypes::AttackRange, percent);
    MarkModified(StatTypes::AttackRange);
}

Task<> BaseTurret::RaiseAfterLanding(StatRaise raise) {
    co_await PlaceAnimationAsync(extraRangeTurretOffset);
    MarkModified(StatTypes::AttackRange);
    MarkModified(StatTypes::MaxAttackRange);
    // A later raise of the same stat replaces the earlier one: 10 followed by 20 leaves 20, not
    // 30.
    std::erase_if(rangeRaises, [&](const StatRaise& earlier) { return earlier.stat == raise.stat; });
    rangeRaises.push_back(raise);
    RebuildStats();
}

void BaseTurret::MarkModified(StatTypes type) {
    if (std::ranges::count(modifiedStats, type) == 0) modifiedStats.push_back(type);
}

void BaseTurret::RemoveExtraRangeStats() {
    // Raises still waiting for the landing are cancelled first, or they could add themselves after
    // the lists are cleared.
    for (const TaskHandle& raise : std::exchange(pendingRaises, {}))
        raise.Cancel();
    if (modifiedStats.empty()) return;
    modifiedStats.clear();
    rangeRaises.clear();
    RebuildStats();
}

void BaseTurret::Buff(Ref<BuffDetector> detector) {
    if (!detector || std::ranges::count(buffSources, detector) > 0) return;
    const Ref<TurretSupport> support = detector->Support();
    // The first source supplies the values, so it needs a support tower. Later ones are only
    // counted and may lack one.
    if (buffSources.empty() && !support) return;
    buffSources.push_back(detector);
    // Buffs never stack: the first source's values hold until the last lets go.
    if (buffSources.size() > 1) return;

    if (buffParticle) buffParticle->Play();
    RenewBuff(*support);
}

void BaseTurret::RenewBuff(const BaseTurret& support) {
    // Starts from an empty list, so renewing replaces the old buff instead of adding to it. Each
    // ModifyStat below rebuilds the stats and skips, with a warning, a stat this tower lacks.
    buffRaises.clear();
    const float damageBonus = support.StatValueOf(StatTypes::Damage);
    ModifyStat(StatTypes::Damage, damageBonus);
    ModifyStat(StatTypes::Push, support.StatValueOf(StatTypes::Push));
    ModifyStat(StatTypes::MaxHealth, support.StatValueOf(StatTypes::BonusHealth));
    ModifyStat(StatTypes::CritChance, support.StatValueOf(StatTypes::CritChance));
    // Ignite damage shares the damage bonus. Checking first avoids the warning on towers that do
    // not burn.
    if (HasStat(StatTypes::IgniteDamage)) ModifyStat(StatTypes::IgniteDamage, damageBonus);
}

void BaseTurret::Debuff(Ref<BuffDetector> detector) {
    // An unknown detector changes nothing, and the buff outlasts the source that began it while
    // another remains.
    if (std::erase(buffSources, detector) == 0 || !buffSources.empty()) return;
    if (buffParticle) buffParticle->StopAndClear();
    buffRaises.clear();
    RebuildStats();
}

void BaseTurret::DetectBuffs() {
    if (!IsBuffable()) return;
    const Shape reach = Shape::Sphere(Position(), detectionRadius);
    for (const Ref<Collider>& collider : Physics::Overlap(reach, LayerMask::Of({"BuffDetector"}))) {
        const Ref<BuffDetector> detector = collider->GetComponent<BuffDetector>();
        // The first detector with a support tower ends the search.
        if (detector && detector->Support()) return detector->Support()->CheckForNewTurrets();
    }
}

} // namespace battle
