/*
 * Decides which rewards the tutorial grants. A remote bundle that brings its own list replaces the
 * built-in entries as a whole, and the two are not merged.
 */
#include "data/design/rewards/StartingRewards.h"

#include "foundation/logging/BetterDebug.h"

namespace data {

TutorialRewardEntries TutorialRewardConfig::Completion() const {
    // Only a list that is left out falls back to the Tesla blueprint; a list that is present but
    // empty counts as a value and yields no rewards.
    return config.completion.rewards.value_or(TutorialRewardEntries{{"Blueprint", "Tesla", 1}});
}

TutorialRewardEntries TutorialRewardConfig::Chest() const {
    return config.chest.rewards.value_or(
        TutorialRewardEntries{{"Coin", "", 2000}, {"Blueprint", "Vulcan", 1}, {"Greenprint", "RainBomb", 1}});
}

void TutorialRewardConfig::SetData(const TutorialRewardsDto& data) {
    config = data;
    BetterDebug::Log("[RemoteConfig] tutorial_rewards applied (schema {}).", data.schemaVersion);
}

} // namespace data
