/*
 * Finds the chapter for a stored number and swaps single waves of the loaded chapters for remote
 * ones. Each override is matched to a chapter and a wave, built into a full wave, and passed to
 * `FindWaveProblem`, which checks it against the chapter's boards and the enemy design tables. The
 * wave is written last, so a refused override leaves the old one in place and the loop goes on.
 */
#include "data/design/chapters/GameLevelResources.h"

#include "data/design/DesignData.h"
#include "data/design/FindBy.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "foundation/logging/BetterDebug.h"

#include <algorithm>

namespace data {

namespace {

constexpr int kMostUnitsOfAnEntry = 10'000;

// The point must exist on every board of the chapter, whichever the battle uses: with one
// single-path board among double ones, point 2 is refused.
bool HasSpawnPoint(const ChapterConfig& chapter, int spawnPoint) {
    const auto hasPath = [spawnPoint](const LevelLayout& layout) { return spawnPoint <= layout.PathCount(); };
    return spawnPoint >= 1 && std::ranges::all_of(chapter.layoutConfig.levelLayouts, hasPath);
}

template <class Type>
std::optional<std::string> FindEntryProblem(Type type, int spawnPoint, int count, const ChapterConfig& chapter) {
    if (type == Type::None || !IsDefined(type)) return fmt::format("unknown type {}", type);
    if (!HasSpawnPoint(chapter, spawnPoint)) return fmt::format("no spawn point {}", spawnPoint);
    if (count < 0) return fmt::format("a negative count of {}", type);
    if (count > kMostUnitsOfAnEntry) return fmt::format("too many of {}", type);
    return std::nullopt;
}

} // namespace

std::optional<std::string> FindWaveProblem(const WaveData& wave, const ChapterConfig& chapter,
                                           const DesignData& design) {
    if (!IsDefined(wave.nextWaveStartCondition))
        return fmt::format("unknown start condition {}", wave.nextWaveStartCondition);
    for (const WaveBossData& entry : wave.waveBossDatas) {
        if (auto problem = FindEntryProblem(entry.bossType, entry.spawnPoint, entry.count, chapter)) return problem;
    }
    for (const WaveEnemyData& entry : wave.waveEnemyDatas) {
        if (auto problem = FindEntryProblem(entry.enemyType, entry.spawnPoint, entry.count, chapter)) return problem;
        // An enemy entry needs two design rows more: one with a template, and one for its level.
        const EnemyData* enemy = FindBy(design.enemyResources->enemiesData, &EnemyData::enemyType, entry.enemyType);
        if (!enemy || !enemy->objectTemplate) return fmt::format("{} has no template", entry.enemyType);
        if (!design.enemyLevelResources->Find(entry.enemyType, entry.enemyLevel))
            return fmt::format("{} has no level {}", entry.enemyType, entry.enemyLevel);
    }
    return std::nullopt;
}

const ChapterConfig& GameLevelResources::ChapterAt(int chapter) const {
    // With a maximum of 24 and 10 chapters, 30 becomes 24 and then 9. The lower bound comes before
    // the cast, which would turn -1 into a huge index.
    const size_t index = static_cast<size_t>(std::max(0, std::min(chapter, maxChapterCount)));
    return *chapterConfig.at(std::min(index, chapterConfig.size() - 1));
}

void GameLevelResources::ApplyWaveOverrides(const std::vector<OverrideWaveConfig>& overrides,
                                            const DesignData& design) {
    if (overrides.empty()) {
        BetterDebug::Log("[RemoteConfig] No wave overrides to apply.");
        return;
    }
    for (const OverrideWaveConfig& change : overrides) {
        if (change.c < 1 || change.w < 1) continue;
        // `c` is matched to a chapter's id, not its place in the list; null entries are passed
        // over before their id is read.
        const auto found =
            std::ranges::find_if(chapterConfig, [&](const auto& entry) { return entry && entry->id == change.c; });
        if (found == chapterConfig.end()) continue;
        ChapterConfig& chapter = **found;
        if (change.w > chapter.waveConfig.WaveCount()) continue;

        // The lists replace the old ones whole, so units that the override omits are gone.
        const WaveData wave{change.nextWaveStartCondition, change.timeToNextWave, change.waveBossDatas,
                            change.waveEnemyDatas};
        if (const auto problem = FindWaveProblem(wave, chapter, design)) {
            BetterDebug::LogWarning(fmt::format("[RemoteConfig] Skipped the override of chapter {} wave {}: {}.",
                                                change.c, change.w, *problem));
            continue;
        }
        // `w` counts from 1, so wave 1 is at index 0; the checks above keep the index in range.
        chapter.waveConfig.waveEnemyDatas[static_cast<size_t>(change.w - 1)] = wave;
    }
}

} // namespace data
