#pragma once

#include "data/records/CardItems.h"

namespace data {

/// The blueprint stock: one stack for each turret type.
struct PlayerBlueprints {
    std::vector<BlueprintItem> blueprints;
    /// Part of the save format only; the game keeps its greenprints in `PlayerGreenBlueprints`.
    std::vector<GreenBlueprintItem> greenBlueprintItems;

    int CountOf(TurretType type) const;
    /// Adds to the stack of the item's type and reports the gain to the quests.
    void AddTurretBlueprint(BlueprintItem blueprint);
    /// Takes prints off the stack of that type, if there is one; an emptied stack disappears.
    void RemoveTurretBlueprint(TurretType type, int count);
    void AddAbilityBlueprint(GreenBlueprintItem greenprint);
    void RemoveAbilityBlueprint(AbilityType type, int count);
    void ClearBluePrints() { blueprints.clear(); }
    void ClearGreenPrints() { greenBlueprintItems.clear(); }

    FIELDS(blueprints, greenBlueprintItems)
};

/// The greenprint stock: one stack for each ability type.
struct PlayerGreenBlueprints {
    std::vector<GreenBlueprintItem> greenBlueprints;

    int CountOf(AbilityType type) const;
    /// Adds to the stack of the item's type and reports the gain to the quests.
    void AddGreenPrint(GreenBlueprintItem blueprint);
    /// Takes prints off the stack of that type, if there is one; an emptied stack disappears.
    void RemoveBlueprint(AbilityType type, int count);
    void Clear() { greenBlueprints.clear(); }

    FIELDS(greenBlueprints)
};

} // namespace data
