#pragma once

#include "data/enums/CurrencyType.h"

namespace data {

/// For a profile that goes on with another player's account: what it has spent of the former one's purchases counts as
/// earned, so that the balance is not negative. That much is lent, and `lentBefore` is taken back first. Returns what
/// is lent now; the caller saves.
int CoverDebt(CurrencyType currency, int lentBefore);

} // namespace data
