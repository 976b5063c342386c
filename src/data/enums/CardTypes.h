#pragma once

#include "engine/core/Enum.h"

namespace data {

// The numbers are part of the save format, gaps included.
ENUM(TurretType, None = 0, Cannon = 1, Spike = 2, Tesla = 3, Mortar = 4, Vulcan = 5, SkyGuard = 6, FrostGun = 7,
     Laser = 8, Garrison = 9, Bowling = 10, DroneLauncher = 11, FireWorks = 12, Mines = 14, WindBlower = 15,
     Support = 16, FlameThrower = 17, Boomerang = 18)

ENUM(AbilityType, None = 0, RainBomb = 1, Shield = 2, ElectricalPath = 3, TroopCalls = 4, FrostFall = 5, SleepMist = 6,
     CombatCharge = 7, BoomBlast = 8, EarthAttack = 9)

/// The rank of a card; a higher number is a higher rank.
ENUM(RarityType, None = 0, Common = 1, Uncommon = 2, Rare = 3, Epic = 4, EpicPlus = 5, Legendary = 6, LegendaryPlus = 7,
     Mythic = 8, MythicPlus = 9, Galactic = 10)

ENUM(ClassType, None = 0, Swift = 1, Elemental = 2, Vanguard = 3, Utility = 5)

ENUM(JokerKind, None = 0, Blueprint = 1, Greenprint = 2, TurretCard = 3, AbilityCard = 4)

/// Which of the player's cards a query looks at: all, those outside the deck, or the current deck.
ENUM(CardScope, All = 0, Collection = 1, Selected = 2)

} // namespace data
