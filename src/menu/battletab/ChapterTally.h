#pragma once

#include "data/design/chapters/ChapterConfig.h"
#include "foundation/Prelude.h"

namespace menu {

/// How many enemies of one type a chapter holds, and how many of those walk.
struct EnemyDistributionData {
    data::EnemyType EnemyType = data::EnemyType::None;
    int EnemyCount = 0;
    int GroundEnemyCount = 0;
};

/// What the player will meet in a chapter.
struct ChapterTally {
    /// In the order of their first appearance.
    std::vector<EnemyDistributionData> troops;
    int totalEnemyCount = 0;
    /// Text keys, one for each boss entry of each wave.
    std::vector<std::string> bossNames;
    /// The class with the most enemies; of equals, the one that appears first.
    ClassType topClass = ClassType::None;
    bool isSinglePath = true;

    static ChapterTally Of(const ChapterConfig& chapter);
};

} // namespace menu
