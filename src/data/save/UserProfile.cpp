/*
 * Tells whether a tutorial is completed, from its stored state or else from the ids of older
 * saves.
 */
#include "data/save/UserProfile.h"

namespace data {

bool UserProfile::IsTutorialCompleted(const std::string& key) const {
    // A stored state decides alone: unless it is `Completed`, the answer is no, whatever the old
    // ids say.
    if (const auto state = tutorialStates.find(key); state != tutorialStates.end()) {
        return state->second.status == TutorialStatus::Completed;
    }
    const std::optional<int> legacyId = TutorialKeys::TryGetLegacyId(key);
    return legacyId && std::ranges::find(passedMenuTutorials, *legacyId) != passedMenuTutorials.end();
}

} // namespace data
