#pragma once

#include <utility>
#include <vector>

#include "foundation/math/Saturating.h"

namespace foundation {

/// Sums counts by key, and lists them in the order in which the keys first came.
template <class Key>
class Tally {
public:
    void Add(const Key& key, int count = 1) {
        for (auto& [known, sum] : sums) {
            if (known != key) continue;
            sum = SaturatingAdd(sum, count);
            return;
        }
        sums.emplace_back(key, count);
    }

    auto begin() const { return sums.begin(); }
    auto end() const { return sums.end(); }

private:
    std::vector<std::pair<Key, int>> sums;
};

} // namespace foundation
