#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"

namespace economy {

/// `None` for a reward that is no joker.
data::JokerKind JokerKindOf(data::RewardType rewardType);
data::RewardType RewardTypeOf(data::JokerKind kind);

} // namespace economy
