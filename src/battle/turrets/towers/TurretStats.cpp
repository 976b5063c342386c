#include "battle/turrets/towers/TurretStats.h"

#include "data/CurrentSave.h"
#include "data/cards/CardItems.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "data/save/PlayerData.h"

namespace battle {

namespace {

constexpr int kLastViewTier = 2;

float CardValue(const TurretItem& card, TurretType type, const StatData& design) {
    using Calculator = ItemLevelupCalculator;
    const bool hasTroops = type == TurretType::Garrison || type == TurretType::DroneLauncher;
    switch (design.statType) {
    case StatTypes::Damage:
        return Calculator::CalculateTurretBaseDamage(card);
    case StatTypes::Push:
    case StatTypes::IgniteDamage:
        return Calculator::CalculateTurretSpecialStat(card);
    case StatTypes::BonusHealth:
        return Calculator::CalculateTurretSpecialStat2(card);
    case StatTypes::MediumDamage:
        return Calculator::CalculateLaserDamageWithStep(card, 1);
    case StatTypes::HighDamage:
        return Calculator::CalculateLaserDamageWithStep(card, 2);
    case StatTypes::MaxHealth:
        return hasTroops ? Calculator::CalculateHealth(card) : design.statValue;
    case StatTypes::AttackRate:
        return type == TurretType::Tesla ? design.statValue : Calculator::CalculateRankAttackRate(card);
    default:
        return design.statValue;
    }
}

} // namespace

int ViewTierOf(int level) {
    return std::clamp(level / 2, 0, kLastViewTier);
}

StatList InitialStats(TurretType type, StatList designStats) {
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(type);
    if (!card) return designStats;
    for (StatData& stat : designStats)
        stat.statValue = CardValue(*card, type, stat);
    return designStats;
}

void ApplyRaises(StatList& stats, const std::vector<StatRaise>& raises) {
    for (const StatRaise& raise : raises) {
        if (StatData* stat = FindStat(stats, raise.stat)) {
            stat->statValue = Operation::ApplyOperation(stat->statValue, raise.percent, OperationType::Percent);
        }
    }
}

} // namespace battle
