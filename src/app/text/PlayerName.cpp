/*
 * Compares the profile's username with that of a freshly constructed `UserProfile`, and gives a
 * localized word when they match.
 */
#include "app/text/PlayerName.h"

#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"

namespace app {

std::string PlayerDisplayName() {
    static const std::string defaultName = data::UserProfile().username;
    const std::string& name = data::CurrentProfile().username;
    return name == defaultName ? Localize("_DEFAULT_PLAYER_NAME") : name;
}

} // namespace app
