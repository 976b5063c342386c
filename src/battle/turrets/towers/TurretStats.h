#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

/// The three looks of a tower each cover two in-battle levels.
int ViewTierOf(int level);

/// The entry of a per-tier list; the last serves the higher tiers, and an empty list gives an empty value.
template <class T>
const T& AtTier(const std::vector<T>& list, int tier) {
    static const T none{};
    return list.empty() ? none : list[std::clamp(tier, 0, static_cast<int>(list.size()) - 1)];
}

/// The design stats of a kind, with the values that the player's card of it gives.
StatList InitialStats(TurretType type, StatList designStats);

/// A rise of one stat.
struct StatRaise {
    StatTypes stat = StatTypes::None;
    float percent = 0;
};

void ApplyRaises(StatList& stats, const std::vector<StatRaise>& raises);

} // namespace battle
