#include "battle/enemies/spawning/SpawnManager.h"

#include "battle/damage/shots/BaseProjectile.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/ChapterHealth.h"
#include "battle/enemies/spawning/GameData.h"
#include "battle/enemies/spawning/ItemScoreView.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "foundation/pooling/ObjectPool.h"
#include "foundation/pooling/PoolableObject.h"

namespace battle {

namespace {

const EnemyResources& Enemies() {
    return *AppData::Instance()->enemyResources;
}

template <class ScaleData>
Vec3 ScaleOf(const ScaleData* entry) {
    return entry ? entry->scaleMultiplier : Vec3(Enemies().enemyConfig.scaleMult);
}

EnemyLevelData ScaledForChapter(const EnemyLevelData& row) {
    const float modifier = ChapterHealthFactor();
    EnemyLevelData scaled = row;
    scaled.MaxHealth *= modifier;
    BetterDebug::Log("Enemy Type=> {0}, modified HP => {1}, levelData HP => {2}, Unit HP => {1}, HP Modifier => {3}",
                     row.EnemyType, scaled.MaxHealth, row.MaxHealth, modifier);
    return scaled;
}

} // namespace

REGISTER_COMPONENT(SpawnManager)

void SpawnManager::Init(const std::vector<Ref<ObjectPool>>& pools) {
    for (const Ref<ObjectPool>& pool : pools) {
        const std::string& name = pool->Owner()->Name();
        if (poolDic.emplace(name, pool).second)
            BetterDebug::Log("Registered pools => {} + {}", name, pool->Describe());
        else
            BetterDebug::LogError("Two pools are named " + name);
    }
}

Ref<ObjectPool> SpawnManager::FindPool(std::string_view name) const {
    if (name.empty()) {
        BetterDebug::LogError("MISSING POOL");
        return {};
    }
    const auto found = poolDic.find(name);
    if (found != poolDic.end()) return found->second;
    BetterDebug::LogError(fmt::format("POOL NOT FOUND : {}", name));
    return {};
}

template <class T>
Ref<T> SpawnManager::Take(std::string_view poolName, Ref<SceneObject> parent) const {
    const Ref<ObjectPool> pool = FindPool(poolName);
    const Ref<T> instance = pool ? pool->GetObject<T>() : nullptr;
    if (instance) instance->Owner()->SetParent(parent, false);
    return instance;
}

Ref<BaseEnemy> SpawnManager::SpawnEnemy(Vec3 position, EnemyType type, int level, int spawnPoint, bool isEpic) {
    const Ref<BaseEnemy> enemy = Take<BaseEnemy>(GameData::EnemyTypeToName(type), enemyParent);
    if (!enemy) return {};

    const EnemyData* definition = AppData::Instance()->GetEnemyDataByType(enemy->EnemyType());
    const EnemyLevelData* row = AppData::Instance()->GetEnemyLevelDataAt(enemy->EnemyType(), level);
    if (!definition || !row) {
        BetterDebug::LogError("Data in LevelResources is missing!");
        enemy->PoolableObject()->BackToPool();
        return {};
    }

    EnemyLevelData numbers = ScaledForChapter(*row);
    if (isEpic) {
        for (float* stat : {&numbers.AttackSpeed, &numbers.Damage, &numbers.MaxHealth})
            *stat = RaisedByPercent(*stat, epicModifer);
    }
    numbers.SyncStats();
    EnemyData data = *definition;
    data.SetStat(numbers);

    const Ref<EnemyManager> enemies = EnemyManager::Instance();
    const int id = enemy->NeedsCharacterId() ? enemies->GenerateUniqueId() : enemy->GetCharacterId();
    enemy->Spawn(position, data, level, spawnPoint, isEpic, id);
    enemy->GetTransform()->SetLocalScale(ScaleOf(Enemies().GetEnemyScaleData(type)));
    enemies->AddActiveEnemy(enemy);
    return enemy;
}

Ref<BaseBoss> SpawnManager::SpawnBoss(Vec3 position, BossType type, int spawnPoint, const BossLevelData& row,
                                      int level) {
    return CreateBoss(position, type, spawnPoint, &row, level);
}

Ref<BaseBoss> SpawnManager::SpawnBoss(Vec3 position, BossType type, int spawnPoint, int level) {
    return CreateBoss(position, type, spawnPoint, nullptr, level);
}

Ref<BaseBoss> SpawnManager::CreateBoss(Vec3 position, BossType type, int spawnPoint, const BossLevelData* row,
                                       int level) {
    if (type == BossType::None) return {};
    const BossData* data = AppData::Instance()->GetBossDataByType(type);
    if (!data || !data->objectTemplate) return {};

    const Ref<BaseBoss> boss = data->objectTemplate.Instantiate<BaseBoss>(position, kNoRotation);
    if (row) {
        boss->Spawn(*data, row, spawnPoint, level);
    } else {
        boss->SetLevel(level);
        boss->Init(*data, spawnPoint, nullptr);
    }
    boss->GetTransform()->SetLocalScale(ScaleOf(Enemies().GetBossScaleData(type)));
    EnemyManager::Instance()->AddActiveBoss(boss);
    return boss;
}

Ref<BaseProjectile> SpawnManager::SpawnProjectile(ProjectileType type) {
    const Ref<BaseProjectile> shot = Take<BaseProjectile>(GameData::ProjectileTypeToName(type), bulletParent);
    if (shot) shot->initializeFundementals(AppData::Instance()->GetProjectileDataByType(shot->ProjectileType()));
    return shot;
}

bool SpawnManager::Launch(ProjectileType type, const BaseProjectileData& record) {
    const Ref<SpawnManager> spawner = Instance();
    const Ref<BaseProjectile> shot = spawner ? spawner->SpawnProjectile(type) : Ref<BaseProjectile>();
    if (!shot) return false;
    shot->Init(record);
    shot->Action();
    return true;
}

void SpawnManager::SpawnKillRewards(Vec3 position, std::function<void()> onXp, std::function<void()> onCoin) {
    SpawnXpScore(position, std::move(onXp));
    SpawnCoinScore(position, std::move(onCoin));
}

void SpawnManager::SpawnXpScore(Vec3 position, std::function<void()> onArrived) {
    RewardSpawner(GameData::GetXpScoreName(), xpParent, position, std::move(onArrived));
}

void SpawnManager::SpawnCoinScore(Vec3 position, std::function<void()> onArrived) {
    RewardSpawner(GameData::GetCoinBarName(), coinParent, position, std::move(onArrived));
}

void SpawnManager::RewardSpawner(std::string_view poolName, Ref<SceneObject> parent, Vec3 position,
                                 std::function<void()> onArrived) {
    if (const Ref<ItemScoreView> icon = Take<ItemScoreView>(poolName, parent))
        icon->Spawn(position, std::move(onArrived));
}

} // namespace battle
