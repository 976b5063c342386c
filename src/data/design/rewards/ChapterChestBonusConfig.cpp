/*
 * Finds the bonus settings of a chest type, works out scaled amounts and takes over remote
 * settings.
 */
#include "data/design/rewards/ChapterChestBonusConfig.h"

#include "data/design/FindBy.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {

// With baseAmount 2 and divisor 5, an input of 12 gives 2 + 12 / 5 = 4. A divisor below 1 counts
// as 1, which prevents division by zero.
int ScaledChanceRewardConfig::CalculateAmount(int scalingInput) const {
    const int growth = std::max(0, scalingInput) / std::max(1, scalingInputDivisor);
    return std::max(0, SaturatingAdd(baseAmount, growth));
}

const ChapterChestBonusRankConfig* ChapterChestBonusConfig::GetRankConfig(ChestType chestType) const {
    return FindBy(rankConfigs, &ChapterChestBonusRankConfig::chestType, chestType);
}

void ChapterChestBonusConfig::SetData(const ChapterChestBonusConfigDto& data) {
    // A null list keeps the current entries, while an empty one replaces them and so removes the
    // bonuses.
    if (!data.rankConfigs) {
        BetterDebug::LogWarning(
            "[RemoteConfig] Chapter chest bonuses were not applied because rankConfigs is missing.");
        return;
    }
    rankConfigs = *data.rankConfigs;
    BetterDebug::Log("[RemoteConfig] Applied {} chapter chest bonus entries.", rankConfigs.size());
}

} // namespace data
