#pragma once

#include <string>

/// The short, rounded-up amounts on the tier cards: "9,999", "15K", "1.3M".
namespace menu::MiniMidiMaxiRewardAmountFormatter {

std::string Format(int amount);

} // namespace menu::MiniMidiMaxiRewardAmountFormatter
