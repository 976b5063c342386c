/*
 * Describes players who have a tutorial ahead of them, either newcomers or players whose finished
 * tutorials are partly forgotten. The changes to the save sit in the `edit` function of the setup
 * and happen only when that is called.
 */
#include "support/GuidedPlayers.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "support/CardStock.h"
#include "support/ChestStock.h"

namespace support {

using namespace data;

PlayerSetup NewcomerToTheMenu() {
    const auto payFirstBattle = [] {
        StockChests({LockedChest(ChestType::Tutorial)});
        CurrentInventory().playerTurretBlueprints->AddTurretBlueprint({TurretType::Tesla, 1});
    };
    return {.edit = payFirstBattle, .hasFinishedGuides = false};
}

PlayerSetup PlayerDueFor(std::vector<std::string> tutorialKeys, int lastUnlockedChapter) {
    // Copies the keys and the chapter, because the function is called after these parameters are
    // gone.
    const auto edit = [=] {
        for (const std::string& key : tutorialKeys)
            CurrentProfile().tutorialStates.erase(key);
        // One behind the unlocked chapter: with 3 unlocked, the last played is 2.
        CurrentProgression().lastPlayedChapter = lastUnlockedChapter - 1;
        AppData::EquipTurret(CurrentPlayerData().FindTurret(TurretType::Tesla));
        GiveCards(*CurrentPlayerData().FindTurret(TurretType::Tesla), 3);
        SetBalance(CurrencyType::Coin, 5000);
    };
    return {.lastUnlockedChapter = lastUnlockedChapter, .edit = edit};
}

} // namespace support
