#include "features/seasonpass/service/SeasonPassMessages.h"

#include "app/text/DynamicTexts.h"
#include "engine/core/Strings.h"

namespace features::SeasonPassMessages {

std::string TrackName(SeasonPassTrack track) {
    return app::Localize("_SEASON_" + ToUpper(EnumName(track)));
}

std::string WithNumber(std::string_view key, int number) {
    return app::WithParam(app::Localize(key), number);
}

std::string AboutReward(std::string_view key, int level, SeasonPassTrack track) {
    return app::WithParams(app::Localize(key), std::to_string(level), TrackName(track));
}

std::string AboutError(const std::exception& error) {
    const bool isEnglish = app::StringTables::SelectedLocale() == app::StringTables::kDefaultLocale;
    return isEnglish ? error.what() : app::Localize("_SYSTEM_ERROR_MESSAGE");
}

} // namespace features::SeasonPassMessages
