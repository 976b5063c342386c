#pragma once

#include <optional>
#include <set>
#include <vector>

namespace battle {

/// Which living units belong to which wave, by the ids of their scene objects.
class EnemiesOfWaveData {
public:
    void Add(int waveIndex, int id);
    /// Gives the wave that this leaves without units, if it does.
    std::optional<int> Remove(int id);
    std::set<int> GetEnemyIds(int waveIndex) const;

private:
    struct EnemyData {
        int waveIndex = 0;
        std::vector<int> enemies;
    };

    std::vector<EnemyData> enemies;
};

} // namespace battle
