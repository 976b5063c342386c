#pragma once

#include "battle/cards/DrawCardSystem.h"

namespace battle {

/// Trades what would not help for towers and upgrades: a road that joins no path, a move or a switch without the
/// towers for it, and one card of a hand that holds neither a tower nor an upgrade.
CardKeys MadeUseful(CardKeys hand);

} // namespace battle
