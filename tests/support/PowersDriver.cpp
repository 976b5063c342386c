/*
 * Boots to the menu, puts the chosen abilities into the deck, enters a battle, and then plays an
 * ability through real touches: tap the button, hold on the board, let go. Start must come first,
 * since the other methods reach into the running battle.
 */
#include "support/PowersDriver.h"

#include "battle/enemies/units/BaseEnemy.h"
#include "battle/roads/PathManager.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/SideUI.h"
#include "data/CurrentSave.h"
#include "engine/render/Camera.h"
#include "support/Harness.h"

namespace support {

using namespace battle;

namespace {

constexpr int kChapterWithBoosters = 5;
constexpr double kCloudsPartSeconds = 1.5;
constexpr double kAimSeconds = 0.3;

// Rounds down: 7 points give index 3, and 8 give 4.
int MiddleIndex(const std::vector<Vec3>& path) {
    return static_cast<int>(path.size()) / 2;
}

} // namespace

void PowersDriver::Start(std::vector<AbilityType> abilities, bool boosters) {
    const auto equip = [abilities] {
        Cards<AbilityItem>& deck = CurrentDeck().PlayerAbilities->Items();
        deck.clear();
        for (const AbilityType type : abilities)
            deck.push_back(PlayerData::CreateAbilityItem(type, RarityType::Common));
    };
    BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 1});
    // Only after the boot, which installs a player with a deck of his own.
    equip();
    BattleDriver(game).Enter();
    // Raised only now, so the battle itself is still entered with chapter 1 as the last one
    // unlocked.
    if (boosters) CurrentProgression().lastUnlockedChapter = kChapterWithBoosters;
    SideUI::Instance()->InitBooster({BoosterType::ExtraCard, BoosterType::Chicken}, {});
    BattleDriver::Manager().ChangeUIState(GameUIState::GamePlayState);
    game.Wait(kCloudsPartSeconds);
}

BaseAbility& PowersDriver::Ability(int slot) {
    return *BattleDriver::Manager().SelectedAbilities().at(slot);
}

AbilityButton& PowersDriver::Button(int slot) {
    return *SideUI::Instance()->GetAbilityUI()->AbilityButtons().at(slot);
}

void PowersDriver::Aim(Vec3 point) {
    finger.Tap("Ability1/button");
    finger.Down(Camera::Main()->WorldToScreenPoint(point));
    game.Wait(kAimSeconds);
}

void PowersDriver::Release() {
    finger.Up();
    // Waits at most one second for the ability to leave its preview, and goes on either way.
    game.WaitUntil([] { return Ability().State() != BaseAbility::AbilityState::Preview; }, 1);
}

void PowersDriver::Fire(Vec3 point) {
    Aim(point);
    Release();
}

Vec3 PowersDriver::MidRoad() {
    const std::vector<Vec3> path = PathManager::Instance()->GetPointsPath(1);
    return path.at(MiddleIndex(path));
}

Ref<BaseEnemy> PowersDriver::EnemyOnRoad(EnemyType type, int pointsShort) {
    const Ref<BaseEnemy> enemy = BattleDriver::SpawnEnemy(type);
    const std::vector<Vec3> lane = enemy->Mover()->Paths();
    // With 10 points and `pointsShort` 2 the enemy starts at index 3. `pointsShort` must not
    // exceed the middle index.
    enemy->Mover()->SetPaths(lane, Vec3(0), MiddleIndex(lane) - pointsShort);
    return enemy;
}

} // namespace support
