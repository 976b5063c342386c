#include "data/save/ProfileCompletion.h"

#include "data/CurrentSave.h"

namespace data {

void CompleteProfile() {
    UserProfile& profile = CurrentProfile();
    if (!profile.playerData || CurrentInventory().GetAllPlayerTurrets().empty()) {
        profile.playerData = std::make_shared<PlayerData>();
        Hub().SetInitialDataForTutorial();
    }
    if (!profile.mainHallStatLevels) {
        profile.mainHallStatLevels = std::make_shared<MainHallStatLevels>();
        profile.mainHallStatLevels->ResetData();
    }
    if (!profile.chestData) profile.chestData = std::make_shared<ChestListWrapper>();
    if (!profile.playerReachedEventProgressData) {
        profile.playerReachedEventProgressData = profile.playerData->ResetProgressionData();
    }
    if (!profile.progressionData) {
        profile.progressionData = std::make_shared<ProgressionData>();
        profile.progressionData->ResetData();
    }
    CurrentInventory().currentChapter = profile.progressionData->lastUnlockedChapter;
}

} // namespace data
