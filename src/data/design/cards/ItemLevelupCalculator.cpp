/*
 * Turns a tower card into battle numbers by combining its type's row in the tower table with a
 * multiplier for its rank and growth for its level. CalculateStat picks the formula by stat type;
 * the damage, special and health formulas end in CalculateRankedValue, which reads no tower table
 * and so serves abilities too. The tables come from the AppData instance, which must hold them
 * before a tower's numbers are calculated.
 */
#include "data/design/cards/ItemLevelupCalculator.h"

#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "data/design/StatData.h"
#include "data/records/CardItems.h"
#include <cmath>

namespace data {

namespace {

constexpr float kLaserSecondStep = 3.5f;
constexpr float kLaserLastStep = 5.6f;

const TowerDataResources& Towers() {
    return *AppData::Instance()->towerDataResources;
}

const SheetTowerData& GetTowerData(const TurretItem& card) {
    const SheetTowerData* row = FindBy(Towers().sheetTowerData, &SheetTowerData::Name, card.turretType);
    if (!row) throw std::out_of_range(fmt::format("The tower table has no row for {}.", card.turretType));
    return *row;
}

// The caller picks the base value and its percentage, which lets damage and both special stats
// share one formula; rank, level and growth come from the card and its row.
float Ranked(const TurretItem& card, float fundamental, float percentage, const std::vector<RankMultiplier>& ranks) {
    const RankMultiplier rank = ItemLevelupCalculator::GetRankMultiplier(ranks, card.rarityType);
    return ItemLevelupCalculator::CalculateRankedValue(fundamental, percentage, GetTowerData(card).PM_Rank_Growth,
                                                       card.level, rank);
}

} // namespace

float ItemLevelupCalculator::CalculateStat(const TurretItem& card, const StatData& design) {
    // Only these two tower types get a calculated MaxHealth; the others keep the design value.
    const bool hasTroops = card.turretType == TurretType::Garrison || card.turretType == TurretType::DroneLauncher;
    switch (design.statType) {
    case StatTypes::Damage:
        return CalculateTurretBaseDamage(card);
    // Push and IgniteDamage share the first special column, so one row cannot hold separate values
    // for them.
    case StatTypes::Push:
    case StatTypes::IgniteDamage:
        return CalculateTurretSpecialStat(card);
    case StatTypes::BonusHealth:
        return CalculateTurretSpecialStat2(card);
    case StatTypes::MediumDamage:
        return CalculateLaserDamageWithStep(card, 1);
    case StatTypes::HighDamage:
        return CalculateLaserDamageWithStep(card, 2);
    case StatTypes::MaxHealth:
        return hasTroops ? CalculateHealth(card) : design.statValue;
    case StatTypes::AttackRate:
        return card.turretType == TurretType::Tesla ? design.statValue : CalculateRankAttackRate(card);
    default:
        return design.statValue;
    }
}

float ItemLevelupCalculator::CalculateTurretBaseDamage(const TurretItem& card) {
    const TowerDataResources& towers = Towers();
    // Lasers use their own rank list only when it has entries. Otherwise they share the general
    // damage list, since an empty list would give every rank a multiplier of 1.
    const bool usesLaserRanks = card.turretType == TurretType::Laser && !towers.laserDamageRankMultipliers.empty();
    const SheetTowerData& row = GetTowerData(card);
    return Ranked(card, row.Fundamental_Damage, row.Percentage_Multiplier,
                  usesLaserRanks ? towers.laserDamageRankMultipliers : towers.damageRnkMultipliers);
}

// Rank alone scales the rate; the card's level has no effect.
float ItemLevelupCalculator::CalculateRankAttackRate(const TurretItem& card) {
    return GetTowerData(card).Attack_Rate * GetRankMultiplier(Towers().rateRnkMultipliers, card.rarityType).rankMul;
}

float ItemLevelupCalculator::CalculateTurretSpecialStat(const TurretItem& card) {
    const SheetTowerData& row = GetTowerData(card);
    return Ranked(card, row.Special_Stat_1, row.Special_Stat_PM, Towers().damageRnkMultipliers);
}

float ItemLevelupCalculator::CalculateTurretSpecialStat2(const TurretItem& card) {
    const SheetTowerData& row = GetTowerData(card);
    return Ranked(card, row.Special_Stat_2, row.Special_Stat_2_PM, Towers().damageRnkMultipliers);
}

float ItemLevelupCalculator::CalculateHealth(const TurretItem& card) {
    return CalculateTurretSpecialStat(card);
}

float ItemLevelupCalculator::CalculateLaserDamageWithStep(const TurretItem& card, int step) {
    return CalculateTurretBaseDamage(card) * GetLaserMultiplierByStep(step);
}

// Step 1 multiplies by 3.5 and any step other than 0 and 1 by 5.6, so a base damage of 10 becomes
// 10, 35 or 56 at steps 0, 1 and 2.
float ItemLevelupCalculator::GetLaserMultiplierByStep(int step) {
    if (step == 0) return 1.0f;
    return step == 1 ? kLaserSecondStep : kLaserLastStep;
}

RankMultiplier ItemLevelupCalculator::GetRankMultiplier(const std::vector<RankMultiplier>& multipliers,
                                                        RarityType rarity) {
    const RankMultiplier* entry = FindBy(multipliers, &RankMultiplier::rarityType, rarity);
    // The substitute keeps the rarity because CalculateRankedValue still needs the rank for its
    // growth exponent.
    return entry ? *entry : RankMultiplier{rarity, 1.0f};
}

float ItemLevelupCalculator::CalculateRankedValue(float fundamentalValue, float percentageMultiplier,
                                                  float pmRankGrowth, int storedZeroBasedLevel,
                                                  const RankMultiplier& rank) {
    // The exponent is 0 at rank 1, so growth starts to count at rank 2. With a base of 100, a
    // percentage of 5, a growth of 2, stored level 4, rank 3 and a rank multiplier of 1.5, the
    // growth is 4, the level adds 80 percent and the result is 270. Level 0 leaves just the base
    // times the rank multiplier.
    const float rankGrowth = std::pow(pmRankGrowth, static_cast<float>(rank.Rank()) - 1.0f);
    const float levelPercent = percentageMultiplier * static_cast<float>(storedZeroBasedLevel) * rankGrowth;
    return rank.rankMul * fundamentalValue * (levelPercent / 100.0f + 1.0f);
}

} // namespace data
