#pragma once

#include "app/rewards/RewardInfoDto.h"
#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "foundation/Prelude.h"

/// Builds the texts that explain a joker card.

namespace app::JokerRewardInfoResolver {

RewardType GetRewardType(JokerKind kind);
/// Nothing when the joker has no texts.
std::optional<RewardInfoDto> TryResolve(JokerKind kind, RarityType rarity);

} // namespace app::JokerRewardInfoResolver
