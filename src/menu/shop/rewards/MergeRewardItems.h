#pragma once

#include "data/rewards/RewardItemDTO.h"

#include <algorithm>

namespace menu {

/// Sums the entries that `keyOf` finds alike into the first of them, which keeps its place and loses its price.
template <class KeyOf>
RewardItems MergeRewardItems(const RewardItems& items, KeyOf keyOf) {
    RewardItems merged;
    for (const RewardItemDTO& item : items) {
        const auto same = std::ranges::find(merged, keyOf(item), keyOf);
        if (same == merged.end()) {
            merged.push_back(item.CopyWithoutPrice());
        } else {
            same->amount += item.amount;
        }
    }
    return merged;
}

} // namespace menu
