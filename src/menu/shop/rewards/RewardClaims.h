#pragma once

#include "data/enums/CurrencyType.h"

namespace menu {

/// The closing steps of a claim: refreshes the header, the badges and the collection, and starts a save.
void CompleteRewardClaim();
/// Counts the menu's header up to a balance that already holds `amount`.
void CountHeaderUp(int amount, data::CurrencyType currency);

} // namespace menu
