/*
 * Numbers what a deck can offer, along with boosters, turret tags and projectiles.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// Each enum here counts for itself, so a shared name does not mean a shared number: ExtraField is
// 3 as a DeckItemType but 1 as a MiscType, and Support is 10 as a tag but 17 as a projectile.
ENUM(DeckItemType, None = 0, Turret = 1, Road = 2, ExtraField = 3, Upgrade = 4, Switch = 5, Move = 6, Spike = 7,
     ExtraRange = 8)

ENUM(MiscType, None = 0, ExtraField = 1, MExtraRange = 2)

ENUM(BoosterType, None = 0, ExtraCard = 1, Chicken = 2)

ENUM(TurretTagType, None = 0, Ground = 1, Elemental = 2, Slow = 3, Single = 4, Air = 5, Aoe = 6, Crowd = 7, Swift = 8,
     Heavy = 9, Support = 10)

ENUM(ProjectileType, None = 0, Cannon = 1, Mortar = 2, Vulkan = 3, Skyground = 4, Tesla = 5, BombRain = 6,
     EnemyBullet = 7, FrostGun = 8, AxeProjectile = 9, Bowling = 10, Ranger = 11, HeavyBomber = 12,
     LaserDroneTesla = 13, Firework = 14, DroneLauncherBullet = 15, WindBlower = 16, Support = 17, FlameThrower = 18,
     Boomerang = 19, MainHall = 20, MainHallSideCannon = 21)

} // namespace data
