#pragma once

#include "data/records/ChestRecords.h"

namespace menu {

/// A chest is shared by the profile, its slot, its timer and the callbacks of ads.
using ChestPtr = std::shared_ptr<ActiveChest>;

/// What a slot shows; `None` is an empty one.
ENUM(ChestViewState, None = 0, Locked = 1, Queued = 2, Ready = 3, Unlocking = 4, Free = 5)

/// The gems that open one chest now, and those that open a queued one together with the unlocking one.
struct ChestGemCosts {
    int single = 0;
    int both = 0;
};

} // namespace menu
