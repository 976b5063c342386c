/*
 * Keeps the pool names as compile-time constants, next to the lookups that choose one by type.
 * Being inline, each constant is a single object however many sources include the header. Code
 * that has a type at hand goes through the lookups, while the score pools have functions without a
 * parameter.
 */
#pragma once

#include "data/enums/DeckItemTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

/// The names of the battle's pools. A pool's object must carry exactly this name, odd case and blanks included.
namespace battle::GameData {

inline constexpr std::string_view INFANTRY_SPAWN = "Infantry-Enemy-Pool";
// The last word has a small p here, unlike its neighbours.
inline constexpr std::string_view HEAVY_INFANTRY_SPAWN = "HeavyInfantry-Enemy-pool";
inline constexpr std::string_view FIRE_BLASTER_SPAWN = "FireBlaster-Enemy-Pool";
inline constexpr std::string_view AIR_STRIKER_SPAWN = "AirStriker-Enemy-Pool";
inline constexpr std::string_view DEMOLISHER_SPAWN = "Demolisher-Enemy-Pool";
// Serves both EnemyType::Chicken and BoosterType::Chicken, so a change of this name moves both.
inline constexpr std::string_view CHICKEN_BOOSTER_SPAWN = "Chicken-Enemy-Pool";
// From here to the hoverbike the constants end in ENEMY_POOL. For the ranger, heavy bomber and
// laser drone, the similar constants with SPAWN further down name projectile pools, and mixing
// them up still compiles.
inline constexpr std::string_view RANGER_ENEMY_POOL = "Ranger-Enemy-Pool";
inline constexpr std::string_view HEAVYBOMBER_ENEMY_POOL = "HeavyBomber-Enemy-Pool";
inline constexpr std::string_view LASERDRONE_ENEMY_POOL = "LaserDrone-Enemy-Pool";
inline constexpr std::string_view HAMMERLORD_ENEMY_POOL = "Hammerlord-Enemy-Pool";
// Enemy comes before the only hyphen, so the name cannot be put together from the type by the
// pattern of the others.
inline constexpr std::string_view HOVERBIKE_ENEMY_POOL = "HoverBikeEnemy-Pool";
inline constexpr std::string_view CANNON_SPAWN = "Cannon-Projectile-Pool";
inline constexpr std::string_view MORTAR_SPAWN = "Mortar-Projectile-Pool";
inline constexpr std::string_view TESLA_SPAWN = "Tesla-Projectile-Pool";
inline constexpr std::string_view SKYGROUND_SPAWN = "SkyGround-Projectile-Pool";
inline constexpr std::string_view ENEMY_BULLET = "Enemy-Bullet-Pool";
inline constexpr std::string_view DRONELAUNCHER_BULLET = "DroneLauncher-Bullet-Pool";
inline constexpr std::string_view FROSTGUN_SPAWN = "FrostGun-Projectile-Pool";
// Underscores instead of hyphens.
inline constexpr std::string_view BOWLING_SPAWN = "Bowling_Projectile_Pool";
inline constexpr std::string_view LASER_SPAWN = "Laser-Projectile-Pool";
inline constexpr std::string_view RANGER_SPAWN = "Ranger-Projectile-Pool";
inline constexpr std::string_view HEAVYBOMBER_SPAWN = "HeavyBomber-Projectile-Pool";
inline constexpr std::string_view LASERDRONE_TESLA_SPAWN = "LaserDrone-Tesla-Projectile-Pool";
inline constexpr std::string_view WINDBLOWER_BULLET = "WindBlower-Projectile-Pool";
inline constexpr std::string_view BOOMERANG_SPAWN = "Boomerang-Projectile-Pool";
// The blank before the closing quote is part of the name, and the second word has a small h,
// unlike the side cannon's name below.
inline constexpr std::string_view MAINHALL_PROJECTILE_SPAWN = "Mainhall-Projectile-Pool ";
inline constexpr std::string_view MAINHALL_SIDE_CANNON_PROJECTILE_SPAWN = "MainHallSideCannon-Projectile-Pool";
inline constexpr std::string_view XP_SCORE = "Xp-Score-Pool";
inline constexpr std::string_view COIN_SCORE = "Coin-Score-Pool";
// These two lack the pool ending of the names above, and the lookups below do not return them.
inline constexpr std::string_view ROAD_LAYER = "Road";
inline constexpr std::string_view ENEMY_LAYER = "Enemy";

// These give the empty text for a type without a pool.
std::string_view EnemyTypeToName(EnemyType type);
// Takes the type of the shot, not of the unit that fires it.
std::string_view ProjectileTypeToName(ProjectileType type);
std::string_view BoosterTypeToName(BoosterType type);
std::string_view GetXpScoreName();
std::string_view GetCoinBarName();

} // namespace battle::GameData
