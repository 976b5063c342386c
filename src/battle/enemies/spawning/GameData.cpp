/*
 * Turns enemy, projectile and booster types into pool names. The views returned point at constants
 * that live as long as the program, so callers may keep them. A type without a case gives an empty
 * view, which has to be told apart from a real name.
 */
#include "battle/enemies/spawning/GameData.h"

namespace battle::GameData {

std::string_view EnemyTypeToName(EnemyType type) {
    switch (type) {
    case EnemyType::Infantry:
        return INFANTRY_SPAWN;
    case EnemyType::AirStriker:
        return AIR_STRIKER_SPAWN;
    case EnemyType::Ranger:
        return RANGER_ENEMY_POOL;
    case EnemyType::FireBlaster:
        return FIRE_BLASTER_SPAWN;
    case EnemyType::LaserDrone:
        return LASERDRONE_ENEMY_POOL;
    case EnemyType::HeavyInfantry:
        return HEAVY_INFANTRY_SPAWN;
    case EnemyType::HeavyBomber:
        return HEAVYBOMBER_ENEMY_POOL;
    case EnemyType::Hoverbike:
        return HOVERBIKE_ENEMY_POOL;
    case EnemyType::Demolisher:
        return DEMOLISHER_SPAWN;
    // The chicken booster shares this pool, see BoosterTypeToName.
    case EnemyType::Chicken:
        return CHICKEN_BOOSTER_SPAWN;
    case EnemyType::Hammerlord:
        return HAMMERLORD_ENEMY_POOL;
    // A newly added enemy type ends up here without a compiler error until it gets a case of its
    // own.
    default:
        return {};
    }
}

std::string_view ProjectileTypeToName(ProjectileType type) {
    switch (type) {
    case ProjectileType::Cannon:
        return CANNON_SPAWN;
    case ProjectileType::Mortar:
        return MORTAR_SPAWN;
    case ProjectileType::Skyground:
        return SKYGROUND_SPAWN;
    case ProjectileType::Tesla:
        return TESLA_SPAWN;
    case ProjectileType::EnemyBullet:
        return ENEMY_BULLET;
    case ProjectileType::FrostGun:
        return FROSTGUN_SPAWN;
    case ProjectileType::Bowling:
        return BOWLING_SPAWN;
    // The arrow's pool, not the ranger's: EnemyType::Ranger gives RANGER_ENEMY_POOL. HeavyBomber
    // is split in the same way.
    case ProjectileType::Ranger:
        return RANGER_SPAWN;
    case ProjectileType::HeavyBomber:
        return HEAVYBOMBER_SPAWN;
    case ProjectileType::LaserDroneTesla:
        return LASERDRONE_TESLA_SPAWN;
    case ProjectileType::DroneLauncherBullet:
        return DRONELAUNCHER_BULLET;
    case ProjectileType::WindBlower:
        return WINDBLOWER_BULLET;
    case ProjectileType::Boomerang:
        return BOOMERANG_SPAWN;
    case ProjectileType::MainHall:
        // This name ends in a blank, so it must not be trimmed on the way to the lookup.
        return MAINHALL_PROJECTILE_SPAWN;
    case ProjectileType::MainHallSideCannon:
        return MAINHALL_SIDE_CANNON_PROJECTILE_SPAWN;
    default:
        return {};
    }
}

std::string_view BoosterTypeToName(BoosterType type) {
    // The empty view is spelled out because a conditional expression cannot take bare braces as an
    // operand.
    return type == BoosterType::Chicken ? CHICKEN_BOOSTER_SPAWN : std::string_view();
}

std::string_view GetXpScoreName() {
    return XP_SCORE;
}

std::string_view GetCoinBarName() {
    return COIN_SCORE;
}

} // namespace battle::GameData
