#include "data/design/chapters/WaveConfig.h"

#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {

int WaveData::TotalEnemyCount() const {
    int64_t total = 0;
    for (const WaveBossData& bosses : waveBossDatas)
        total += bosses.count;
    for (const WaveEnemyData& enemies : waveEnemyDatas)
        total += enemies.count;
    return ClampToInt(total);
}

int WaveConfig::GetTotalEnemy() const {
    int64_t total = 0;
    for (const WaveData& wave : waveEnemyDatas)
        total += wave.TotalEnemyCount();
    return ClampToInt(total);
}

void OverrideWaveConfigLocalData::SetData(const OverrideWaveConfigRemoteData& data) {
    Value = data;
    BetterDebug::Log(fmt::format("[RemoteConfig] Fetched {} wave overrides.", Value.size()));
}

} // namespace data
