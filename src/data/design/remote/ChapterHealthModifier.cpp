/*
 * Keeps a health multiplier per chapter index and converts it to and from its remote form.
 * Assigning merges a payload into the map, while replacing clears the map first, and both skip
 * modifiers that are not above 0.
 */
#include "data/design/remote/ChapterHealthModifier.h"

#include "foundation/logging/BetterDebug.h"

namespace data {

void ChapterHealthModifier::AssignHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO) {
    // When an index is listed twice, the later usable entry wins.
    for (const ChapterHpData& entry : hpMultiplierDTO.chapterHpData) {
        // A modifier that is missing reads as 0, and units without health cannot be hurt.
        if (entry.modifier > 0)
            chapterHpMult[entry.chapterIndex] = entry.modifier;
        else
            BetterDebug::LogWarning(fmt::format("[RemoteConfig] Skipped the health modifier {} of chapter index {}.",
                                                entry.modifier, entry.chapterIndex));
    }
}

void ChapterHealthModifier::ReplaceHealthModifier(const ChapterHpMultiplierDTO& hpMultiplierDTO) {
    // After this, a chapter whose entry is left out or skipped reads as 1, not as its earlier
    // modifier.
    chapterHpMult.clear();
    AssignHealthModifier(hpMultiplierDTO);
}

float ChapterHealthModifier::GetModifier(int index) const {
    const auto found = chapterHpMult.find(index);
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
