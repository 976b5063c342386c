#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

ENUM(MilestoneCategory, None = 0, Currency = 1, Turret = 2, Ability = 3, Blueprint = 4, Greenprint = 5, Booster = 6,
     Joker = 7)

/// A reward that is paid once, for passing a wave of a chapter.
struct MileStoneRewardData {
    /// From 1.
    int chapter = 0;
    /// From 1. A row of wave 0 shows what the chapter unlocks, and is never claimed.
    int wave = 0;
    MilestoneCategory category = MilestoneCategory::None;
    /// The name of a currency, tower or ability, as the category needs.
    std::string item;
    int value = 0;
    JokerKind jokerKind = JokerKind::None;
    RarityType rarityType = RarityType::None;
    FIELDS(chapter, wave, category, item, value, jokerKind, rarityType)

    /// What the profile stores; the rows of one wave share it.
    int MileStoneId() const;
    int ChapterIndex() const { return chapter - 1; }
};

struct MileStoneRewardDataRepository {
    std::vector<MileStoneRewardData> rewards;
    FIELDS(rewards)

    std::vector<MileStoneRewardData> GetRelatedChapterRewards(int chapterIndex) const;
};

} // namespace data
