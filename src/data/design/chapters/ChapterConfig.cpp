/*
 * Picks a chapter's board by index or at random, and makes its display title from the localized
 * name.
 */
#include "data/design/chapters/ChapterConfig.h"

#include "engine/core/Strings.h"
#include "foundation/text/StringTables.h"

namespace data {

const LevelLayout& ChapterConfig::RandomLayout() const {
    return GetLayoutByIndex(Random::Range(0, static_cast<int>(layoutConfig.levelLayouts.size())));
}

const LevelLayout& ChapterConfig::GetLayoutByIndex(int index) const {
    // `at` throws for a bad index; a negative one becomes huge in the cast and throws too.
    return layoutConfig.levelLayouts.at(static_cast<size_t>(index));
}

std::string ChapterConfig::GetChapterDisplayName() const {
    return StripChapterNumber(Localize(levelName));
}

std::string StripChapterNumber(std::string_view title) {
    const size_t dot = title.find('.');
    // A leading dot ends no prefix: "3. Forest" gives "Forest", but ".5" stays whole.
    const bool hasPrefix = dot != std::string_view::npos && dot > 0;
    return std::string(Trim(hasPrefix ? title.substr(dot + 1) : title));
}

} // namespace data
