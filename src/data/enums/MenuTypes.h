/*
 * Collects the enums that the menus use for badges, main hall stats, particles, system messages
 * and videos. They are independent of each other, and each reserves 0 for None.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// A plain Alert and an AlertWithCounter are separate members, so code that looks for alerts has to
// test both. VideoType, further down, repeats card names under its own numbers: Cannon is 4 there
// but 1 as a TurretType, so a card's number cannot be cast to its video.
ENUM(BadgeType, None = 0, Alert = 1, Upgrade = 2, BetterCard = 3, New = 4, Free = 5, RankUp = 6, Hand = 7, Online = 8,
     Lock = 9, AlertWithCounter = 10)

/// The main hall's stats on the skill page.
ENUM(SkillType, None = 0, MaxHealth = 1, Dps = 2, AttackSpeed = 3)

ENUM(UIParticleType, None = 0, Coin = 1, Gem = 2, InGameGem = 3, Xp = 4)

ENUM(SystemMessagePopupType, None = 0, ChestSlotFull = 1, ConnectionLost = 2, ConnectionRequire = 3, PurchaseFailed = 4,
     ProductNotAvailable = 5, DataHasBeenCorrupted = 6, StoreNotAvailable = 7, NotAvailableAtTheMoment = 8,
     ContinueGame = 9)

ENUM(VideoType, None = 0, Loading = 1, Speedup = 2, Tesla = 3, Cannon = 4, Infantry = 5, HeavyInfantry = 6,
     Juggernaut = 7, Havoc = 8, ExtraCard = 9, Spike = 10, Mortar = 11, Vulcan = 12, SkyGuard = 13, FrostGun = 14,
     Laser = 15, Garrison = 16, Bowling = 17, DroneLauncher = 18, FireWorks = 19, Mines = 20, WindBlower = 21,
     Support = 22, RainBomb = 23, Shield = 24, ElectricalPath = 25, TroopCalls = 26, FrostFall = 27, SleepMist = 28,
     CombatCharge = 29, BoomBlast = 30, EarthAttack = 31, Boomerang = 32, FlameThrower = 33)

} // namespace data
