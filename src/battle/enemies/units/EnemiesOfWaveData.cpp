#include "battle/enemies/units/EnemiesOfWaveData.h"

#include <algorithm>

namespace battle {

void EnemiesOfWaveData::Add(int waveIndex, int id) {
    auto wave = std::ranges::find(enemies, waveIndex, &EnemyData::waveIndex);
    if (wave == enemies.end()) wave = enemies.insert(wave, {waveIndex, {}});
    wave->enemies.push_back(id);
}

std::optional<int> EnemiesOfWaveData::Remove(int id) {
    for (auto wave = enemies.begin(); wave != enemies.end(); ++wave) {
        const auto unit = std::ranges::find(wave->enemies, id);
        if (unit == wave->enemies.end()) continue;
        wave->enemies.erase(unit);
        if (!wave->enemies.empty()) return std::nullopt;
        const int waveIndex = wave->waveIndex;
        enemies.erase(wave);
        return waveIndex;
    }
    return std::nullopt;
}

std::set<int> EnemiesOfWaveData::GetEnemyIds(int waveIndex) const {
    const auto wave = std::ranges::find(enemies, waveIndex, &EnemyData::waveIndex);
    if (wave == enemies.end()) return {};
    return {wave->enemies.begin(), wave->enemies.end()};
}

} // namespace battle
