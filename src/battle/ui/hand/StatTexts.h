#pragma once

#include "battle/ui/hand/DeckItemStats.h"

namespace battle {

// How the battle screen writes a stat's value.

/// On the back of a card: "80", "1.2", "15%".
std::string FormatCardStat(StatTypes type, float value);
/// On the back of an upgrade card: the value, then its change in green.
std::string FormatCardStatChange(const DeckItemTurretUpgradeStat& row);
/// On the face of an upgrade card: "+20", "-12%".
std::string FormatUpgradePreview(const DeckItemTurretUpgradeStat& row);
/// In the tower info popup.
std::string FormatTowerStat(StatTypes type, float value);

} // namespace battle
