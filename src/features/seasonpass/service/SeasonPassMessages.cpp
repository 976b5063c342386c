/*
 * Builds localized result messages by filling a looked-up text with a level, a track name or both,
 * and chooses between an error's own words and a general text.
 */
#include "features/seasonpass/service/SeasonPassMessages.h"

#include "app/text/DynamicTexts.h"
#include "engine/core/Strings.h"

namespace features::SeasonPassMessages {

std::string TrackName(SeasonPassTrack track) {
    // The key comes from the enum name, so Epic reads "_SEASON_EPIC"; renaming a track needs a
    // matching text key.
    return Localize("_SEASON_" + ToUpper(EnumName(track)));
}

std::string WithNumber(std::string_view key, int number) {
    return app::WithParam(Localize(key), number);
}

std::string AboutReward(std::string_view key, int level, SeasonPassTrack track) {
    return app::WithParams(Localize(key), std::to_string(level), TrackName(track));
}

std::string AboutError(const std::exception& error) {
    const bool isEnglish = StringTables::SelectedLocale() == StringTables::kDefaultLocale;
    return isEnglish ? error.what() : Localize("_SYSTEM_ERROR_MESSAGE");
}

} // namespace features::SeasonPassMessages
