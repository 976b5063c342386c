#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "foundation/Prelude.h"
#include "menu/shell/rewardinfo/RewardInfoDto.h"

/// Builds the texts that explain a joker card.

namespace menu::JokerRewardInfoResolver {

RewardType GetRewardType(JokerKind kind);
/// Nothing when the joker has no texts.
std::optional<RewardInfoDto> TryResolve(JokerKind kind, RarityType rarity);

} // namespace menu::JokerRewardInfoResolver
