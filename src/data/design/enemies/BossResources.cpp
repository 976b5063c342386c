#include "data/design/enemies/BossResources.h"

#include "foundation/logging/BetterDebug.h"

#include <algorithm>

namespace data {

namespace {

/// Health that is missing reads as 0, and a boss without health cannot be hurt.
bool CanBeFought(const BossLevelData& row) {
    return row.HP > 0;
}

} // namespace

std::vector<BossLevelData> BossLevelResources::RowsOf(int chapterNumber) const {
    std::vector<BossLevelData> rows = bossLevelData;
    std::erase_if(rows, [chapterNumber](const BossLevelData& row) { return row.Chapter != chapterNumber; });
    return rows;
}

void BossLevelResources::SetData(const BossDataWrapper& data) {
    if (std::ranges::none_of(data.bossLevelDatas, CanBeFought)) return;
    std::vector<BossLevelData> rows;
    for (const BossLevelData& row : data.bossLevelDatas) {
        if (CanBeFought(row)) {
            rows.push_back(row);
            continue;
        }
        BetterDebug::LogWarning(
            fmt::format("[RemoteConfig] Skipped the boss of chapter {} wave {}, whose health is {}.", row.Chapter,
                        row.Wave, row.HP));
        std::ranges::copy_if(RowsOf(row.Chapter), std::back_inserter(rows),
                             [&row](const BossLevelData& shipped) { return shipped.Wave == row.Wave; });
    }

    const std::vector<BossLevelData> tutorialRows = RowsOf(kTutorialChapter);
    bossLevelData = std::move(rows);
    // With no row its boss would never come, and a new player could not get past the first battle.
    if (RowsOf(kTutorialChapter).empty())
        bossLevelData.insert(bossLevelData.begin(), tutorialRows.begin(), tutorialRows.end());
}

} // namespace data
