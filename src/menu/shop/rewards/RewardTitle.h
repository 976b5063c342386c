#pragma once

#include "data/rewards/RewardItemDTO.h"

namespace menu {

/// The reward's localized name; for prints, with the word for their kind.
std::string RewardTitle(const data::RewardItemDTO& reward);

} // namespace menu
