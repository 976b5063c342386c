/*
 * Describes the extra rewards a chest may hold, keyed by chest type. A remote
 * ChapterChestBonusConfigDto is handed to ChapterChestBonusConfig::SetData, and GetRankConfig then
 * finds the entry of a chest, whose settings carry a chance and either a fixed amount or one that
 * grows with an input.
 */
#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/ChestType.h"
#include "foundation/Prelude.h"
#include <optional>

namespace data {

struct FixedChanceRewardConfig {
    int amount = 1;
    float chancePercent = 0.0f;
    FIELDS(amount, chancePercent)
};

struct JokerCardChanceRewardConfig {
    int amount = 1;
    float chancePercent = 0.0f;
    RarityType rarityType = RarityType::Common;
    FIELDS(amount, chancePercent, rarityType)
};

// The amount is baseAmount plus one for each full scalingInputDivisor in the input, and is never
// negative.
struct ScaledChanceRewardConfig {
    int baseAmount = 0;
    int scalingInputDivisor = 1;
    float chancePercent = 0.0f;
    FIELDS(baseAmount, scalingInputDivisor, chancePercent)

    int CalculateAmount(int scalingInput) const;
};

/// The bonus of one chest type. A setting that a remote value sets to null offers nothing.
struct ChapterChestBonusRankConfig {
    ChestType chestType = ChestType::None;
    // The settings start out present but with a chance of 0, which differs from null, so code that
    // reads them must check for null first.
    std::optional<ScaledChanceRewardConfig> jokerBlueprints = ScaledChanceRewardConfig{};
    std::optional<ScaledChanceRewardConfig> jokerGreenprints = ScaledChanceRewardConfig{};
    std::optional<FixedChanceRewardConfig> legendaryToken = FixedChanceRewardConfig{};
    std::optional<JokerCardChanceRewardConfig> jokerTurretCard = JokerCardChanceRewardConfig{};
    std::optional<JokerCardChanceRewardConfig> jokerAbilityCard = JokerCardChanceRewardConfig{};
    FIELDS(chestType, jokerBlueprints, jokerGreenprints, legendaryToken, jokerTurretCard, jokerAbilityCard)
};

/// The remote value "chapter_chest_bonus".
struct ChapterChestBonusConfigDto {
    // Optional so that null can be told apart from an empty list: SetData ignores the first and
    // applies the second.
    std::optional<std::vector<ChapterChestBonusRankConfig>> rankConfigs = std::vector<ChapterChestBonusRankConfig>{};
    FIELDS(rankConfigs)
};

/// The jokers and tokens that chests hold beyond their ordinary contents.
struct ChapterChestBonusConfig {
    std::vector<ChapterChestBonusRankConfig> rankConfigs;
    FIELDS(rankConfigs)

    const ChapterChestBonusRankConfig* GetRankConfig(ChestType chestType) const;
    // Replaces the whole list, so pointers obtained earlier from GetRankConfig must not be used
    // afterwards.
    void SetData(const ChapterChestBonusConfigDto& data);
};

} // namespace data
