/*
 * Prepares a player without loading a scene: the constructor creates the managers and completes
 * the profile, and the helpers then put currency and cards straight into the hub, the deck or the
 * collection, at no cost to the player.
 */
#include "support/PlayerFixture.h"

#include "data/progression/ProgressionSystem.h"
#include "data/quests/QuestDataCollector.h"
#include "data/save/ProfileCompletion.h"

namespace support {

using namespace data;

PlayerFixture::PlayerFixture() {
    Boot();
    CompleteProfile();
}

void PlayerFixture::RestartAndLoad(TimeSpan away) {
    // The order matters: the restart comes first, the managers are then created anew, and only
    // then can the saves be loaded into them. CompleteProfile is not repeated, because the profile
    // comes from the saves.
    Restart(away);
    Boot();
    Await(Hub().LoadFiles());
}

void PlayerFixture::Boot() {
    const Ref<SceneObject> managers = SceneObject::Create("Managers");
    managers->AddComponent<AppData>();
    managers->AddComponent<data::QuestDataCollector>();
    managers->AddComponent<ProgressionSystem>();
}

void PlayerFixture::Grant(CurrencyType type, int amount) {
    Hub().AddCurrency(amount, type, false, SinkSourceReason::CheatConsole);
}

TurretItemPtr PlayerFixture::AddToDeck(TurretType type, RarityType rank, int level) {
    return CurrentDeck().PlayerTurrets->AddCardToDeck({type, rank, ClassType::None, level});
}

AbilityItemPtr PlayerFixture::AddToDeck(AbilityType type, RarityType rank, int level) {
    return CurrentDeck().PlayerAbilities->AddCardToDeck({type, rank, ClassType::None, level});
}

TurretItemPtr PlayerFixture::AddToCollection(TurretType type, RarityType rank, int level) {
    return CurrentInventory().playerTurrets->AddCardToDeck({type, rank, ClassType::None, level});
}

AbilityItemPtr PlayerFixture::AddToCollection(AbilityType type, RarityType rank, int level) {
    return CurrentInventory().playerAbilities->AddCardToDeck({type, rank, ClassType::None, level});
}

} // namespace support
