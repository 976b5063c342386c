#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

/// The log lines by which a chest's presentation can be followed afterwards.
namespace menu::ChestTrace {

void Line(std::string_view line);
/// Tells the openings of a queue apart.
uint32_t IdOf(const ChestRewardDTO& opening);
/// "<text> (Amount: <n>) HCode: <hash>"; the copies of one reward share their hash.
std::string Describe(const RewardItemDTO& reward);
/// One line for each reward.
void List(std::string_view label, const RewardItems& rewards);

} // namespace menu::ChestTrace
