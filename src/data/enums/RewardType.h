/*
 * Numbers everything that can be handed out as a reward, from currencies and named cards to random
 * draws, medals and jokers.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// Tutorial reward entries refer to these members by name, as in "Blueprint", so a rename has to
// reach that data too. The four jokers follow the order of JokerKind, 35 higher: Blueprint is 1
// there and JokerBlueprint 36 here.
ENUM(RewardType, None = 0, Coin = 1, Blueprint = 2, Turret = 3, Ability = 4, Greenprint = 5, Chest = 6, Gem = 7,
     GoldenKey = 8, SilverKey = 9, EpicTower = 10, LegendaryTower = 11, RandomBlueprint = 12, RandomPrint = 13,
     RandomTurret = 14, RandomGreenprint = 15, GoodSkill = 16, CoinToken = 17, CommonTower = 18, EpicSkill = 19,
     RareSkill = 20, ReviveCoin = 21, GoodTower = 22, RareTower = 23, CommonSkill = 24, UncommonCard = 25, Prints = 26,
     LegendarySkill = 27, RandomAbility = 28, TryAgain = 29, SpinnerTicket = 30, CoinHours = 31, DailyMedal = 32,
     WeeklyMedal = 33, Xp = 34, OfflineCoinHours = 35, JokerBlueprint = 36, JokerGreenprint = 37, JokerTurretCard = 38,
     JokerAbilityCard = 39, LegendaryToken = 40)

} // namespace data
