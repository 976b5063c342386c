#include "menu/battletab/ChapterTally.h"

#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"

namespace menu {
namespace {

void AddEnemies(ChapterTally& tally, const WaveEnemyData& entry) {
    auto troop = std::ranges::find(tally.troops, entry.enemyType, &EnemyDistributionData::EnemyType);
    if (troop == tally.troops.end()) troop = tally.troops.insert(troop, {.EnemyType = entry.enemyType});
    troop->EnemyCount += entry.count;
    const EnemyLevelData* level = AppData::Instance()->GetEnemyLevelDataAt(entry.enemyType, entry.enemyLevel);
    if (level && !level->IsFlying) troop->GroundEnemyCount += entry.count;
    tally.totalEnemyCount += entry.count;
}

ClassType GetTopClassType(const std::vector<EnemyDistributionData>& troops) {
    std::vector<ClassType> classes;
    std::map<ClassType, int> counts;
    for (const EnemyDistributionData& troop : troops) {
        const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(troop.EnemyType);
        if (!enemy) continue;
        classes.push_back(enemy->classType);
        counts[enemy->classType] += troop.EnemyCount;
    }
    if (classes.empty()) return ClassType::None;
    return *std::ranges::max_element(classes, {}, [&](ClassType type) { return counts[type]; });
}

} // namespace

ChapterTally ChapterTally::Of(const ChapterConfig& chapter) {
    ChapterTally tally;
    for (const WaveData& wave : chapter.waveConfig.waveEnemyDatas) {
        for (const WaveBossData& entry : wave.waveBossDatas) {
            if (const BossData* boss = AppData::Instance()->GetBossDataByType(entry.bossType))
                tally.bossNames.push_back(boss->bossName);
        }
        for (const WaveEnemyData& entry : wave.waveEnemyDatas)
            AddEnemies(tally, entry);
    }
    tally.topClass = GetTopClassType(tally.troops);
    tally.isSinglePath = chapter.layoutConfig.levelLayouts.empty() || chapter.layoutConfig.IsSinglePath();
    return tally;
}

} // namespace menu
