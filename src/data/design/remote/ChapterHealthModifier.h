#pragma once

#include <map>
#include <vector>

#include "foundation/Prelude.h"

namespace data {

struct ChapterHpData {
    int chapterIndex = 0;
    float modifier = 0.0f;

    FIELDS(chapterIndex, modifier)
};

/// The remote form of `ChapterHealthModifier`.
struct ChapterHpMultiplierDTO {
    std::vector<ChapterHpData> chapterHpData;

    FIELDS(chapterHpData)
};

/// Multiplies the health of every enemy and boss of a chapter.
struct ChapterHealthModifier {
    std::map<int, float> chapterHpMult;

    /// Sets the listed chapters and leaves the others.
    void AssignHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO);
    void ReplaceHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO);
    /// 1 for a chapter without an entry.
    float GetModifier(int index) const;
    ChapterHpMultiplierDTO ToDto() const;

    FIELDS(chapterHpMult)
};

} // namespace data
