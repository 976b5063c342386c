#include "battle/ui/waves/WavePreviewDataFactory.h"

#include "battle/GameManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "foundation/math/Tally.h"

namespace battle {

namespace {

/// The first battle waits for a call before its first wave too.
int WaveToPreview(const WaveManager& waves) {
    const bool isFirstWaveToCome = GameManager::Instance()->IsTutorial() && !waves.HasSeenFirstWavePreview;
    return isFirstWaveToCome ? 0 : waves.CurrentWaveIndex() + 1;
}

Sprite ClassIconOf(ClassType classType) {
    const ClassData* classData = AppData::Instance()->GetClassDataByType(classType);
    return classData ? classData->classIcon : Sprite();
}

WavePreviewRowData RowOf(EnemyType type, int count) {
    const EnemyData* enemy = AppData::Instance()->GetEnemyDataByType(type);
    if (!enemy) return {WavePreviewEntityKind::Enemy, EnumName(type), count, {}};
    return {WavePreviewEntityKind::Enemy, enemy->enemyName, count, ClassIconOf(enemy->classType)};
}

WavePreviewRowData RowOf(BossType type, int count) {
    const BossData* boss = AppData::Instance()->GetBossDataByType(type);
    if (!boss) return {WavePreviewEntityKind::Boss, EnumName(type), count, {}};
    return {WavePreviewEntityKind::Boss, boss->bossName, count, ClassIconOf(boss->bossClass)};
}

template <class Entry, class Type>
void AddRows(std::vector<WavePreviewRowData>& rows, const std::vector<Entry>& entries, Type Entry::* typeOf) {
    Tally<Type> counts;
    for (const Entry& entry : entries) {
        if (entry.count > 0 && entry.*typeOf != Type::None) counts.Add(entry.*typeOf, entry.count);
    }
    for (const auto& [type, count] : counts)
        rows.push_back(RowOf(type, count));
}

} // namespace

bool WavePreviewDataFactory::TryBuildUpcomingWaveRows(std::vector<WavePreviewRowData>& rows) {
    rows.clear();
    const Ref<WaveManager> waves = WaveManager::Instance();
    if (!waves) return false;
    const int index = WaveToPreview(*waves);
    if (index < 0 || index >= std::ssize(waves->CurrentWaveData())) return false;
    rows = BuildRows(waves->CurrentWaveData()[index]);
    return !rows.empty();
}

std::vector<WavePreviewRowData> WavePreviewDataFactory::BuildRows(const WaveData& wave) {
    std::vector<WavePreviewRowData> rows;
    AddRows(rows, wave.waveEnemyDatas, &WaveEnemyData::enemyType);
    AddRows(rows, wave.waveBossDatas, &WaveBossData::bossType);
    return rows;
}

} // namespace battle
