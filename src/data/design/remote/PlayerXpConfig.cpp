/*
 * Holds the shipped player experience tuning and computes what a level costs. Remote values arrive
 * as PlayerXpConfigDTO and pass through From, which copies them unchanged; range limits come from
 * Validate, and LevelCost applies them itself.
 */
#include "data/design/remote/PlayerXpConfig.h"

#include "foundation/math/Saturating.h"

namespace data {

PlayerXpConfigDTO PlayerXpConfigDTO::Default() {
    return {.initialCost = 750,
            .costMultiplier = 470,
            .initialGen = 750,
            .xpGenerationMultiplier = 350,
            .flawMultiplier = 0.6f,
            .xpPerHourMultiplier = 20,
            .levelUpGemReward = 20};
}

void PlayerXpConfigDTO::Validate() {
    PlayerXpConfig config = PlayerXpConfig::From(*this);
    config.Validate();
    *this = {config.InitialCost,    config.CostMultiplier,      config.InitialGen,      xpGenerationMultiplier,
             config.FlawMultiplier, config.XPPerHourMultiplier, config.LevelUpGemReward};
}

PlayerXpConfig PlayerXpConfig::Default() {
    return From(PlayerXpConfigDTO::Default());
}

// Both structs are filled by position, so their members must keep the same order; swapping two int
// members would compile and silently mix up values.
PlayerXpConfig PlayerXpConfig::From(const PlayerXpConfigDTO& dto) {
    return {dto.initialCost,    dto.costMultiplier,      dto.initialGen,      dto.xpGenerationMultiplier,
            dto.flawMultiplier, dto.xpPerHourMultiplier, dto.levelUpGemReward};
}

void PlayerXpConfig::Validate() {
    // At least 1, which together with the non-negative CostMultiplier keeps LevelCost above 0.
    InitialCost = std::max(InitialCost, 1);
    CostMultiplier = std::max(CostMultiplier, 0);
    InitialGen = std::max(InitialGen, 0);
    XPGenerationMultiplier = std::max(XPGenerationMultiplier, 0);
    FlawMultiplier = Clamp01(FlawMultiplier);
    XPPerHourMultiplier = std::max(XPPerHourMultiplier, 0);
    LevelUpGemReward = std::max(LevelUpGemReward, 0);
}

int PlayerXpConfig::LevelCost(int level) const {
    // Works on a validated copy, so unvalidated tuning is tolerated and this object stays
    // unchanged.
    PlayerXpConfig valid = *this;
    valid.Validate();
    // With the defaults, level 2 costs 750 + 2 * 470 = 1690. The product is formed in 64 bits, so
    // a high level is clamped instead of overflowing.
    return ClampToInt(valid.InitialCost + int64_t{std::max(level, 0)} * valid.CostMultiplier);
}

} // namespace data
