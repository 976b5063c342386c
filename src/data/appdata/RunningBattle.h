#pragma once

#include "data/enums/CardTypes.h"
#include <optional>

namespace data {

// All that the data layer asks of the battle. Each has an answer when no battle runs.

bool IsTutorialBattle();
/// The in-battle level that an upgrade card would raise this tower type to; nothing when none is on the board.
std::optional<int> NextInBattleLevel(TurretType turretType);
/// Shows changed balances in the battle's header.
void RefreshBattleCurrency();

} // namespace data
