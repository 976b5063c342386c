/*
 * Looks up a card's definition by its type and turns it into facts and stat lists that have one
 * form for turrets and abilities. Turret stats start as a copy of the definition's and are
 * computed for the card one by one, while ability stats are asked for by level and rarity. A type
 * without a definition gives no facts and an empty list.
 */
#include "menu/cards/CardFacts.h"

#include "data/AppData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/ItemLevelupCalculator.h"

namespace menu {
namespace {

// Returns a copy, so callers may change values and names without touching the shared definition.
StatList DefinedStats(const TurretItem& card) {
    const auto definition = AppData::Instance()->GetTurretItemDataByType(card.turretType);
    return definition ? definition->stats : StatList();
}

bool IsUnlisted(TurretType turret, StatTypes stat) {
    using enum StatTypes;
    // A turret not named here lists everything that it defines.
    if (turret == TurretType::Boomerang) return stat == AttackRange || stat == MaxAttackRange;
    return turret == TurretType::FlameThrower && (stat == CritChance || stat == IgniteDuration);
}

/// The soldiers stay until they are killed.
bool IsUnlisted(AbilityType ability, StatTypes stat) {
    return ability == AbilityType::TroopCalls && stat == StatTypes::Duration;
}

/// What merging leaves out when it compares ranks.
bool IsUnranked(TurretType turret, StatTypes stat) {
    using enum StatTypes;
    // MaxHealth is left out for the DroneLauncher alone, the three stats below for every turret.
    if (turret == TurretType::DroneLauncher && stat == MaxHealth) return true;
    return stat == IgniteDamage || stat == Push || stat == BonusHealth;
}

/// A support tower's stats are what it gives to others.
std::string BonusName(const StatData& stat) {
    return stat.statType == StatTypes::BonusHealth ? "Bonus Health" : "Bonus " + stat.name;
}

} // namespace

std::optional<CardFacts> FindCardFacts(const TurretItem& card) {
    const auto turret = AppData::Instance()->GetTurretItemDataByType(card.turretType);
    if (!turret) return std::nullopt;
    return CardFacts{turret->itemName,        turret->description, turret->sprite,
                     turret->blueprintSprite, turret->targetType,  turret->classType};
}

std::optional<CardFacts> FindCardFacts(const AbilityItem& card) {
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(card.abilityType);
    if (!ability) return std::nullopt;
    return CardFacts{ability->abilityName,          ability->description, ability->sprite,
                     ability->greenBlueprintSprite, ability->targetType,  ability->classType};
}

StatList ListedStats(const TurretItem& card) {
    StatList stats = DefinedStats(card);
    std::erase_if(stats, [&](const StatData& stat) { return IsUnlisted(card.turretType, stat.statType); });
    for (StatData& stat : stats) {
        // Computed while the stat still has the definition's value and name; the support tower's
        // new name comes after.
        stat.statValue = ItemLevelupCalculator::CalculateStat(card, stat);
        if (card.turretType == TurretType::Support) stat.name = BonusName(stat);
    }
    return stats;
}

StatList ListedStats(const AbilityItem& card) {
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(card.abilityType);
    if (!ability) return {};
    StatList stats = ability->GetStats(card.level, card.rarityType);
    // Filtered by the value at this card's level, so a stat that is zero here is dropped even if
    // another level has it.
    std::erase_if(stats, [&](const StatData& stat) {
        return stat.statValue <= 0 || IsUnlisted(card.abilityType, stat.statType);
    });
    AppData::Instance()->statResources->Label(stats);
    return stats;
}

StatList RankedStats(const TurretItem& card) {
    StatList stats = DefinedStats(card);
    for (StatData& stat : stats) {
        // An unranked stat stays in the list with the definition's value, so two ranks of one
        // turret show the same number for it.
        if (!IsUnranked(card.turretType, stat.statType))
            stat.statValue = ItemLevelupCalculator::CalculateStat(card, stat);
    }
    return stats;
}

// Abilities have no unranked stats, so a change to what the info popup lists also changes the
// merge comparison.
StatList RankedStats(const AbilityItem& card) {
    return ListedStats(card);
}

} // namespace menu
