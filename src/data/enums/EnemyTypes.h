/*
 * Numbers enemies, bosses and the targets that can be aimed at. Ground_Air is 3, the sum of Ground
 * (1) and Air (2).
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

// Bosses are numbered apart from enemies, so 1 is Infantry here but Juggernaut in BossType; a bare
// number needs its enum.
ENUM(EnemyType, None = 0, Infantry = 1, AirStriker = 2, Ranger = 3, PhantomStriker = 4, Mechabeast = 5, FireBlaster = 6,
     LaserDrone = 7, ToxicTerror = 8, HeavyInfantry = 9, HeavyBomber = 10, Hoverbike = 11, Demolisher = 12,
     Protector = 13, EMPDroid = 14, Chicken = 15, Hammerlord = 16)

ENUM(BossType, None = 0, Juggernaut = 1, Havoc = 2, Freya = 3, Leviathan = 4, BeachSaber = 5, StarBreaker = 6,
     RiftWalker = 7, Santatron = 8, PumpkinHead = 9, Driller = 10, FireClaw = 11, BigHorn = 12, Khepri = 13,
     Skylord = 14, AugustusX = 15, Easterminator = 16)

ENUM(TargetType, None = 0, Ground = 1, Air = 2, Ground_Air = 3)

} // namespace data
