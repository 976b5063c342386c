#pragma once

#include "foundation/Prelude.h"

namespace data {

/// The remote form of `PlayerXpConfig`.
struct PlayerXpConfigDTO {
    int initialCost = 0;
    int costMultiplier = 0;
    int initialGen = 0;
    int xpGenerationMultiplier = 0;
    float flawMultiplier = 0.0f;
    int xpPerHourMultiplier = 0;
    int levelUpGemReward = 0;

    static PlayerXpConfigDTO Default();
    void Validate();

    FIELDS(initialCost, costMultiplier, initialGen, xpGenerationMultiplier, flawMultiplier, xpPerHourMultiplier,
           levelUpGemReward)
};

/// The tuning of player experience.
struct PlayerXpConfig {
    /// The cost of level 0 to 1, and what each further level adds to it.
    int InitialCost = 0;
    int CostMultiplier = 0;
    /// The experience for winning the first chapter, and what each further chapter adds to it.
    int InitialGen = 0;
    int XPGenerationMultiplier = 0;
    /// The share of the experience that a repeated win gives.
    float FlawMultiplier = 0.0f;
    int XPPerHourMultiplier = 0;
    int LevelUpGemReward = 0;

    static PlayerXpConfig Default();
    static PlayerXpConfig From(const PlayerXpConfigDTO& dto);
    /// Brings every value into range.
    void Validate();
    /// The experience that takes a player from `level` to the next.
    int LevelCost(int level) const;

    FIELDS(InitialCost, CostMultiplier, InitialGen, XPGenerationMultiplier, FlawMultiplier, XPPerHourMultiplier,
           LevelUpGemReward)
};

} // namespace data
