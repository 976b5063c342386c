#pragma once

#include "data/enums/RewardType.h"
#include "data/rewards/DataRewardResult.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace battle {

struct RewardBackgroundDTO {
    Sprite sprite;
    Color color;
};

/// What one slot of the finish screen shows.
struct RewardItemViewData {
    data::RewardType RewardType = data::RewardType::None;
    int Value = 0;
    /// Empty for the reward type's own icon.
    engine::Sprite Sprite = {};
    bool IsBlueprint = false;
    bool IsGreen = false;
    std::optional<RewardBackgroundDTO> Background = {};
};

/// Experience, coins, tower cards, ability cards, blueprints and greenprints, with like things counted together.
std::vector<RewardItemViewData> BuildRewardItemData(const DataRewardResult& result);

} // namespace battle
