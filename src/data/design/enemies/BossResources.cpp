#include "data/design/enemies/BossResources.h"

namespace data {

std::vector<BossLevelData> BossLevelResources::RowsOf(int chapterNumber) const {
    std::vector<BossLevelData> rows = bossLevelData;
    std::erase_if(rows, [chapterNumber](const BossLevelData& row) { return row.Chapter != chapterNumber; });
    return rows;
}

void BossLevelResources::SetData(const BossDataWrapper& data) {
    if (!data.bossLevelDatas.empty()) bossLevelData = data.bossLevelDatas;
}

} // namespace data
