#include "data/design/enemies/BossResources.h"

namespace data {

std::vector<BossLevelData> BossLevelResources::RowsOf(int chapterNumber) const {
    std::vector<BossLevelData> rows = bossLevelData;
    std::erase_if(rows, [chapterNumber](const BossLevelData& row) { return row.Chapter != chapterNumber; });
    return rows;
}

void BossLevelResources::SetData(const BossDataWrapper& data) {
    if (data.bossLevelDatas.empty()) return;
    const std::vector<BossLevelData> tutorialRows = RowsOf(kTutorialChapter);
    bossLevelData = data.bossLevelDatas;
    // With no row its boss would never come, and a new player could not get past the first battle.
    if (RowsOf(kTutorialChapter).empty())
        bossLevelData.insert(bossLevelData.begin(), tutorialRows.begin(), tutorialRows.end());
}

} // namespace data
