#pragma once

#include "engine/core/Enum.h"

namespace data {

/// The kind of a counted thing. The save stores the member names.
ENUM(QuestDataType, UserData = 0, Currency = 1, Resource = 2, Chest = 3, Ability = 4, Turret = 5, Blueprint = 6,
     Greenprint = 7, SpentCurrency = 8, Merge = 9, Purchase = 10, PlacedTurrets = 11, KilledEnemies = 12,
     KilledBosses = 13, AbilityUse = 14)

/// Where the player was when something was counted. `All` only asks for the sum of the three places.
ENUM(CollectionSource, Shop = 0, Game = 1, Other = 2, All = 3)

/// Only `Daily`, `Weekly` and `Lifetime` are collected.
ENUM(DataCollectionPeriod, Daily = 0, Weekly = 1, Monthly = 2, Yearly = 3, Lifetime = 4)

/// Whether a quest reads the sum of a whole data type or one key of it.
ENUM(RequestedDataType, BaseDataType = 0, CustomType = 1)

/// Where the go-to button of a quest leads.
ENUM(NavigateTarget, None = 1, Game = 2, Shop = 3, Collection = 4, Upgrade = 5)

} // namespace data
