/*
 * Gives each kind of stat a fixed number, from 0 for none to 31; related stats are not adjacent
 * (Damage is 2, AreaDamage 12, InitialDamage 18), so a range test cannot stand for a group.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(StatTypes, None = 0, MaxHealth = 1, Damage = 2, RangedDamage = 3, ToxicDamage = 4, AttackSpeed = 5,
     MovementSpeed = 6, CritChance = 7, AttackRange = 8, MinAttackRnage = 9, MaxAttackRange = 10, AttackRate = 11,
     AreaDamage = 12, DamagePerSecond = 13, Radius = 14, Duration = 15, Cooldown = 16, SlowEffect = 17,
     InitialDamage = 18, MediumDamage = 19, HighDamage = 20, GridImpact = 21, UnitCount = 22, Stun = 23,
     SleepDuration = 24, DamageBoost = 25, IgniteDamage = 26, DanceDuration = 27, Push = 28, SupportTiles = 29,
     BonusHealth = 30, IgniteDuration = 31)

} // namespace data
