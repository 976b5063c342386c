/*
 * Numbers the milestones of chapters and picks out those of one chapter.
 */
#include "data/design/rewards/MileStoneRewardData.h"

namespace data {

namespace {

constexpr int kFirstId = 10'000'000;
constexpr int kIdsPerChapter = 10'000;

} // namespace

// Chapter 3, wave 25 gives 10,000,000 + 30,000 + 25 = 10,030,025. Waves must stay below 10,000, or
// they would run into the next chapter's ids.
int MileStoneRewardData::MileStoneId() const {
    return kFirstId + chapter * kIdsPerChapter + wave;
}

std::vector<MileStoneRewardData> MileStoneRewardDataRepository::GetRelatedChapterRewards(int chapterIndex) const {
    std::vector<MileStoneRewardData> rows = rewards;
    std::erase_if(rows, [&](const MileStoneRewardData& row) { return row.ChapterIndex() != chapterIndex; });
    return rows;
}

} // namespace data
