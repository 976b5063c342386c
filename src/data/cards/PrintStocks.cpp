/*
 * Counts, adds and removes card prints held as one stack for each type. Three templates do the
 * work on a vector of stacks; the methods of the two stocks choose the vector. Gains of
 * blueprints, and of greenprints in their own stock, are reported to the quests before the stack
 * grows.
 */
#include "data/cards/PrintStocks.h"

#include "data/quests/QuestDataCollector.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

template <class Stack, class Type>
int CountIn(const std::vector<Stack>& stacks, Type type) {
    const auto stack = std::ranges::find(stacks, type, &Stack::CardType);
    return stack == stacks.end() ? 0 : stack->count;
}

// Adding to an existing stack keeps one stack for each type, which CountIn and RemoveFrom rely on:
// they stop at the first match.
template <class Stack>
void AddTo(std::vector<Stack>& stacks, Stack prints) {
    const auto stack = std::ranges::find(stacks, prints.CardType(), &Stack::CardType);
    if (stack == stacks.end()) return stacks.push_back(prints);
    stack->count = SaturatingAdd(stack->count, prints.count);
}

template <class Stack, class Type>
void RemoveFrom(std::vector<Stack>& stacks, Type type, int count) {
    const auto stack = std::ranges::find(stacks, type, &Stack::CardType);
    if (stack == stacks.end()) return;
    // A stack that would reach 0 is erased. Taking 8 from a stack of 5 removes it and drops the
    // surplus 3 without notice, so check CountOf first.
    if (stack->count <= count) {
        stacks.erase(stack);
    } else {
        stack->count -= count;
    }
}

} // namespace

int PlayerBlueprints::CountOf(TurretType type) const {
    return CountIn(blueprints, type);
}

void PlayerBlueprints::AddTurretBlueprint(BlueprintItem blueprint) {
    QuestDataCollector::Report(QuestDataType::Blueprint, EnumName(blueprint.turretType), blueprint.count, false);
    AddTo(blueprints, blueprint);
}

void PlayerBlueprints::RemoveTurretBlueprint(TurretType type, int count) {
    RemoveFrom(blueprints, type, count);
}

// Unlike AddTurretBlueprint, this reports nothing to the quests.
void PlayerBlueprints::AddAbilityBlueprint(GreenBlueprintItem greenprint) {
    AddTo(greenBlueprintItems, greenprint);
}

void PlayerBlueprints::RemoveAbilityBlueprint(AbilityType type, int count) {
    RemoveFrom(greenBlueprintItems, type, count);
}

int PlayerGreenBlueprints::CountOf(AbilityType type) const {
    return CountIn(greenBlueprints, type);
}

void PlayerGreenBlueprints::AddGreenPrint(GreenBlueprintItem blueprint) {
    QuestDataCollector::Report(QuestDataType::Greenprint, EnumName(blueprint.abilityType), blueprint.count, false);
    AddTo(greenBlueprints, blueprint);
}

void PlayerGreenBlueprints::RemoveBlueprint(AbilityType type, int count) {
    RemoveFrom(greenBlueprints, type, count);
}

} // namespace data
