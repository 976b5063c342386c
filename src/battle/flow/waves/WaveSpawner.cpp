#include "battle/flow/waves/WaveSpawner.h"

#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/spawning/ChapterHealth.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/waves/ExperienceBar.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/roads/PathManager.h"
#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/records/RunningBattle.h"

namespace battle {

namespace {

constexpr float kEpicShare = 0.65f;
constexpr double kSecondsAfterGroups = 1;

float SpawnInterval() {
    return AppData::Instance()->enemyResources->enemyConfig.spawnInterval;
}

int WaveIndex() {
    return WaveManager::Instance()->CurrentWaveIndex();
}

Vec3 EntranceOf(int spawnPoint) {
    return PathManager::Instance()->GetEndPosition(spawnPoint - 1);
}

/// An entry for a path that the board lacks takes the first.
int UsablePath(int spawnPoint) {
    if (spawnPoint == 1 || (spawnPoint == 2 && WaveManager::IsPathAvailable(EntranceOf(2)))) return spawnPoint;
    BetterDebug::LogWarning(fmt::format("Wave {} names the missing spawn point {}", WaveIndex(), spawnPoint));
    return 1;
}

/// No kill will ever report a unit that never came.
void GiveUpOn(const std::string& unit) {
    BetterDebug::LogWarning(fmt::format("Wave {} could not spawn {}", WaveIndex(), unit));
    EnemyManager::Instance()->AnnounceIfFieldIsEmpty();
}

} // namespace

REGISTER_COMPONENT(WaveSpawner)

float WaveSpawner::RaisedIfEpic(float value) const {
    return AppData::Instance()->isEpic ? RaisedByPercent(value, epicModifer) : value;
}

void WaveSpawner::EstimateBossHealth() {
    const std::vector<BossLevelData> rows = AppData::Instance()->FindBossLevel();
    if (!rows.empty()) bossHealth = rows.front().HP * (IsTutorialBattle() ? 1.0f : 2.0f);
    bossHealth = RaisedIfEpic(bossHealth);
}

void WaveSpawner::Prepare(const WaveData& wave) {
    totalEnemySpawn = CountUnits(wave.waveEnemyDatas);
    totalBossSpawn = CountUnits(wave.waveBossDatas);
    numberEnemySpawn = 0;
    numberBossSpawn = 0;
}

template <class Entry>
Task<> WaveSpawner::SpawnGroup(std::vector<Entry> group, SpawnHandler<Entry> spawnHandler) {
    for (const Entry& entry : group)
        co_await (this->*spawnHandler)(entry);
}

template <class Entry>
Task<> WaveSpawner::SpawnEntities(std::vector<Entry> entries, SpawnHandler<Entry> spawnHandler) {
    if (entries.empty()) co_return;
    std::vector<Entry> group1, group2;
    for (Entry& entry : entries) {
        entry.spawnPoint = UsablePath(entry.spawnPoint);
        (entry.spawnPoint == 1 ? group1 : group2).push_back(entry);
    }
    co_await WhenAll(SpawnGroup(group1, spawnHandler), SpawnGroup(group2, spawnHandler));
    co_await Seconds(kSecondsAfterGroups);
}

Task<> WaveSpawner::SpawnWave(WaveData wave) {
    co_await SpawnEntities(wave.waveEnemyDatas, &WaveSpawner::HandleEnemySpawn);
    co_await SpawnEntities(wave.waveBossDatas, &WaveSpawner::HandleBossSpawn);
}

Task<> WaveSpawner::HandleEnemySpawn(WaveEnemyData entry) {
    const int epicUnits = RoundToInt(static_cast<float>(entry.count) * kEpicShare);
    for (int unit = 0; unit < entry.count; ++unit) {
        const bool drawsEpic = Random::Range(0, entry.count) < epicUnits;
        WaveManager::OnEnemySpawned(entry);
        co_await SpawnEnemy(entry, AppData::Instance()->isEpic && drawsEpic);
    }
}

Task<> WaveSpawner::HandleBossSpawn(WaveBossData entry) {
    for (int unit = 0; unit < entry.count; ++unit) {
        WaveManager::OnBossSpawned(entry);
        co_await SpawnBoss(entry);
    }
}

Seconds WaveSpawner::NextSpawn(int spawnPoint) {
    const double interval = SpawnInterval();
    double& due = spawnDue[spawnPoint == 1 ? 0 : 1];
    if (Time::Now() - due > interval) due = Time::Now();
    due += interval;
    return Seconds(due - Time::Now());
}

Task<> WaveSpawner::SpawnEnemy(WaveEnemyData entry, bool isEpic) {
    if (!GameManager::Instance()->spawnsWaves) co_return;
    co_await NextSpawn(entry.spawnPoint);

    const Ref<BaseEnemy> enemy = SpawnManager::Instance()->SpawnEnemy(EntranceOf(entry.spawnPoint), entry.enemyType,
                                                                      entry.enemyLevel, entry.spawnPoint, isEpic);
    ++numberEnemySpawn;
    if (!enemy) co_return GiveUpOn(EnumName(entry.enemyType));
    enemy->AssignXp(experience->Plan().ForWave(WaveIndex()).xpPerNormalEnemyInWave);
}

Task<> WaveSpawner::SpawnBoss(WaveBossData entry) {
    co_await NextSpawn(entry.spawnPoint);
    if (!GameManager::Instance()->spawnsWaves) co_return;

    const BossLevelData numbers = BossNumbers();
    bossHealth = numbers.HP;
    const Ref<BaseBoss> boss = SpawnManager::Instance()->SpawnBoss(EntranceOf(entry.spawnPoint), entry.bossType,
                                                                   entry.spawnPoint, numbers, entry.bossLevel);
    ++numberBossSpawn;
    if (!boss) co_return GiveUpOn(EnumName(entry.bossType));
    if (const auto lesson = BattleLesson::Running()) lesson->OnBossSpawn(boss);
    boss->AssignXp(experience->Plan().ForWave(WaveIndex()).xpPerBossInWave);
}

BossLevelData WaveSpawner::BossNumbers() const {
    const std::vector<BossLevelData> rows = AppData::Instance()->FindBossLevel();
    const auto own = std::ranges::find(rows, WaveIndex(), &BossLevelData::Wave);
    BossLevelData row = own != rows.end() ? *own : rows.at(0);

    const float health = ChapterHealthFactor() * row.HP;
    BetterDebug::Log("Modified hp: {}, original hp: {} at wave: {}", health, row.HP, WaveIndex());
    row.HP = RaisedIfEpic(health);
    row.Damage = RaisedIfEpic(row.Damage);
    return row;
}

} // namespace battle
