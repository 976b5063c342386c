#pragma once

#include "data/enums/DeckItemTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace foundation {
class ObjectPool;
}
namespace data {
struct BossLevelData;
} // namespace data

namespace battle {

class BaseBoss;
class BaseEnemy;
class BaseProjectile;
struct BaseProjectileData;

/// Keeps the scene's pools by name, and hands out enemies, bosses, projectiles and the icons that fly from a kill.
/// What cannot be spawned is logged, and comes back empty.
class SpawnManager : public SceneSingleton<SpawnManager> {
public:
    /// Of two pools with one name, the first counts.
    void Init(const std::vector<Ref<ObjectPool>>& pools);

    /// `spawnPoint` is the path, 1 or 2.
    Ref<BaseEnemy> SpawnEnemy(Vec3 position, EnemyType type, int level, int spawnPoint, bool isEpic);
    Ref<BaseBoss> SpawnBoss(Vec3 position, BossType type, int spawnPoint, const BossLevelData& row, int level);
    /// With only its design stats.
    Ref<BaseBoss> SpawnBoss(Vec3 position, BossType type, int spawnPoint, int level);
    /// Active and still at the pool's parking place: the caller places it.
    Ref<BaseProjectile> SpawnProjectile(ProjectileType type);
    /// Fires a shot of that type. False when its pool gives none.
    static bool Launch(ProjectileType type, const BaseProjectileData& record);

    /// Each callback runs when its icon has arrived.
    void SpawnKillRewards(Vec3 position, std::function<void()> onXp, std::function<void()> onCoin);
    void SpawnXpScore(Vec3 position, std::function<void()> onArrived);
    void SpawnCoinScore(Vec3 position, std::function<void()> onArrived);

private:
    Ref<ObjectPool> FindPool(std::string_view name) const;
    template <class T>
    Ref<T> Take(std::string_view poolName, Ref<SceneObject> parent) const;
    Ref<BaseBoss> CreateBoss(Vec3 position, BossType type, int spawnPoint, const BossLevelData* row, int level);
    void RewardSpawner(std::string_view poolName, Ref<SceneObject> parent, Vec3 position,
                       std::function<void()> onArrived);

    Ref<SceneObject> bulletParent, enemyParent, xpParent, coinParent;
    /// A percentage.
    float epicModifer = 1.3f;
    FIELDS(bulletParent, enemyParent, xpParent, coinParent, epicModifer)

    std::map<std::string, Ref<ObjectPool>, std::less<>> poolDic;
};

} // namespace battle
