/*
 * Computes the main hall's combat numbers from upgrade levels and looks up what an upgrade costs.
 * The static formulas take plain numbers, so they also work for levels the player has not reached;
 * the resource methods feed them the levels of the current profile. Nothing is cached, so a
 * changed level shows at the next call.
 */
#include "data/design/MainHallResources.h"

#include "data/CurrentSave.h"
#include "engine/core/Strings.h"
#include <cmath>

namespace data {

namespace {

constexpr int64_t kBaseHealth = 5000;
constexpr int64_t kHealthPerLevel = 500;
constexpr float kBaseDamage = 62.6241f;
// Below 1 because it scales the time between attacks: each level shortens it by one percent.
constexpr float kAttackRatePerLevel = 0.99f;
constexpr float kHealShare = 0.004f;
// Taken once for each unit of remaining time, whereas the plain share above is taken once.
constexpr float kBoostedHealShare = 0.05f;
constexpr float kCriticalFactor = 2.0f;
constexpr float kCriticalChance = 10.0f;

} // namespace

// Grows linearly: level 0 gives 5000 and level 3 gives 5000 + 3 * 500 = 6500.
float MainHallStatMultiplier::MainHallHealth(int healthLevel) {
    return static_cast<float>(kBaseHealth + kHealthPerLevel * healthLevel);
}

// A cubic curve whose constant term is the damage at level 0. Level 10 gives 2.6 + 20 + 72.101 +
// 62.6241, about 157.33.
float MainHallStatMultiplier::MainHallDamage(int damageLevel) {
    const float d = static_cast<float>(damageLevel);
    return 0.0026f * d * d * d + 0.2f * d * d + 7.2101f * d + kBaseDamage;
}

float MainHallStatMultiplier::MainHallAttackRate(int attackSpeedLevel) {
    return std::pow(kAttackRatePerLevel, static_cast<float>(attackSpeedLevel));
}

// Turns the interval into attacks per unit of time; an interval of zero or less yields 0 instead
// of a division.
float MainHallStatMultiplier::MainHallAttackSpeed(float attackRate) {
    return attackRate > 0 ? 1.0f / attackRate : 0.0f;
}

float MainHallStatMultiplier::MainHallHealAmount(float maxHealth) {
    return kHealShare * maxHealth;
}

float MainHallStatMultiplier::MainHallHealBoostAmount(float maxHealth, float remainingTime) {
    return kBoostedHealShare * maxHealth * remainingTime;
}

// The gain from the next level: from 0 to 1 it is 0.0026 + 0.2 + 7.2101 = 7.4127.
float MainHallStatMultiplier::CalculateDamageDif(int currentLevel) {
    return MainHallDamage(currentLevel + 1) - MainHallDamage(currentLevel);
}

// Throws when the profile has no levels, so every method that reads a level does too.
// CriticalChance is constant and does not need a profile.
const MainHallStatLevels& MainHallResourceData::StatLevels() const {
    const auto& levels = CurrentProfile().mainHallStatLevels;
    if (!levels) throw std::logic_error("The profile has no main-hall levels yet.");
    return *levels;
}

float MainHallResourceData::Health() const {
    return MainHallStatMultiplier::MainHallHealth(StatLevels().healthLevel);
}

float MainHallResourceData::Damage() const {
    return MainHallStatMultiplier::MainHallDamage(StatLevels().damageLevel);
}

float MainHallResourceData::CriticalDamage() const {
    return kCriticalFactor * Damage();
}

float MainHallResourceData::CriticalChance() const {
    return kCriticalChance;
}

float MainHallResourceData::AttackRate() const {
    return MainHallStatMultiplier::MainHallAttackRate(StatLevels().attackSpeed);
}

float MainHallResourceData::AttackSpeed() const {
    return MainHallStatMultiplier::MainHallAttackSpeed(AttackRate());
}

// The first row with this number wins. Null means either that no row matches or that the matching
// row's cost is not a number.
std::optional<int> MainHallUpgradeCostResources::TryGetCost(int upgradeNumber) const {
    for (const MainHallUpgradeCost& row : upgradeCosts) {
        if (TryParseWholeNumber(row.Number) == upgradeNumber) return TryParseWholeNumber(row.Cost);
    }
    return std::nullopt;
}

std::optional<int> MainHallUpgradeCostResources::TryGetMaxUpgradeNumber() const {
    // Starting at 0 makes unreadable and non-positive numbers drop out, so a sheet with only such
    // rows gives null.
    int largest = 0;
    for (const MainHallUpgradeCost& row : upgradeCosts)
        largest = std::max(largest, TryParseWholeNumber(row.Number).value_or(0));
    return largest > 0 ? std::optional(largest) : std::nullopt;
}

std::optional<int> MainHallUpgradeCostResources::TryParseWholeNumber(std::string_view text) {
    const std::optional<double> number = ParseNumber(text);
    return number ? std::optional(RoundToInt(*number)) : std::nullopt;
}

} // namespace data
