/*
 * Keeps a health multiplier for each chapter index and converts the table from and to its DTO.
 */
#include "data/progression/ChapterHealthModifier.h"

namespace data {

// Merges: chapters missing from the DTO keep their old value, and if an index appears twice the
// last entry wins.
void ChapterHealthModifier::AssignHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO) {
    for (const ChapterHpData& entry : hpMultiplierDTO.chapterHpData) {
        chapterHpMult[entry.chapterIndex] = entry.modifier;
    }
}

void ChapterHealthModifier::ReplaceHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO) {
    chapterHpMult.clear();
    AssignHealthModifier(hpMultiplierDTO);
}

float ChapterHealthModifier::GetModifier(int index) const {
    const auto found = chapterHpMult.find(index);
    // A chapter without an entry gets 1.0, which leaves a multiplied value as it is.
    return found == chapterHpMult.end() ? 1.0f : found->second;
}

ChapterHpMultiplierDTO ChapterHealthModifier::ToDto() const {
    ChapterHpMultiplierDTO dto;
    for (const auto& [chapterIndex, modifier] : chapterHpMult) {
        dto.chapterHpData.push_back({chapterIndex, modifier});
    }
    return dto;
}

} // namespace data
