#pragma once

#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

namespace data {

/// What a new player starts with.
struct DefaultInventoryData {
    static constexpr size_t kTutorialDeckSize = 5;

    /// One card of every tower in the game.
    std::vector<TurretItem> AllTurrets;
    std::vector<TurretItem> defaultTurrets;
    std::vector<AbilityItem> defaultAbilities;
    /// The first five are the deck before and right after the tutorial.
    std::vector<TurretItem> tutorialTurrets;
    std::vector<std::string> defaultEvents;
    FIELDS(AllTurrets, defaultTurrets, defaultAbilities, tutorialTurrets, defaultEvents)
};

} // namespace data
