/*
 * Swaps a recorded chapter into the live profile and later undoes the swap. Loading puts the
 * snapshot in the current save, copies what is about to change into `backup`, then lends towers,
 * sets the chapter and starts the game. A filled `backup` marks a running session: Restore acts on
 * nothing else, and empties it last.
 */
#include "devtools/console/PerformanceSession.h"

#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/save/PlayerData.h"
#include "data/save/run/SaveChapterModel.h"
#include "foundation/scene/MyScene.h"

namespace devtools {

using battle::SaveChapterController;

namespace {

// The list holds pointers, so copying the list alone would not give the backup cards of its own.
Cards<TurretItem> CopiesOf(const Cards<TurretItem>& cards) {
    Cards<TurretItem> copies;
    for (const TurretItemPtr& card : cards)
        copies.push_back(CopyCard(*card));
    return copies;
}

void LendMissingTowers(const SaveChapterModel& snapshot) {
    CardList<TurretItem>& deck = CurrentDeckList<TurretItem>();
    for (const TurretSaveData& tower : snapshot.turretSaveData) {
        if (tower.turretType == TurretType::None || deck.HasEqual(tower.turretType)) continue;
        // A class stored with the tower wins; None falls back to the class that belongs to the
        // tower's type.
        const ClassType classType =
            tower.classType != ClassType::None ? tower.classType : PlayerData::GetClassWithTurretType(tower.turretType);
        deck.AddCardToDeck({tower.turretType, RarityType::Common, classType, 0});
    }
}

} // namespace

void PerformanceSession::LoadPerformanceChapter() {
    // Must be read before the next call, which loads the snapshot into the current save.
    std::string levelData = SaveChapterController::LevelData();
    const std::optional<SaveChapterModel> snapshot = SaveChapterController::TryLoadPerformanceIntoCurrentSave();
    if (!snapshot)
        return Log::Warning("No performance chapter found at: " + SaveChapterController::PerformanceChapterPath());

    PlayerInventory& inventory = CurrentInventory();
    backup = Backup{inventory.currentChapter, std::move(levelData), CurrentProfile().battleBill,
                    CopiesOf(CurrentDeckList<TurretItem>().Items()), CopiesOf(inventory.GetCollectionTurrets())};
    LendMissingTowers(*snapshot);
    inventory.currentChapter = snapshot->chapter;
    MyScene::LoadGame();
}

void PerformanceSession::Restore() {
    if (!backup) return;
    CurrentInventory().currentChapter = backup->chapter;
    CurrentDeckList<TurretItem>().Items() = backup->deck;
    CurrentInventory().GetCollectionTurrets() = backup->collection;
    // The earlier level data goes back only when no save exists at this point.
    if (!SaveChapterController::HaveSave()) SaveChapterController::SetLevelData(backup->levelData);
    CurrentProfile().battleBill = backup->bill;
    Hub().SaveProfile();
    backup.reset();
}

} // namespace devtools
