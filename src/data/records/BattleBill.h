#pragma once

#include "data/enums/CurrencyType.h"
#include "data/records/KeyedTable.h"

namespace data {

/// What was paid in the battle that was begun last. The profile and the saved run, which lie in two files, each hold
/// one, so that a killed game can tell how they belong together.
struct BattleBill {
    /// Counts the player's battles.
    int battle = 0;
    /// Its rewards are paid, or it was given up: its run is not played again.
    bool isOver = false;
    KeyedTable<CurrencyType> paid;
    FIELDS(battle, isOver, paid)
};

} // namespace data
