/*
 * Takes pictures of the battle screen: the opening, the hands of cards with their fronts and
 * backs, tower placement, tower info, upgrades and pause. Each entry starts its own battle and
 * offers cards through the cheat call of the game manager, which makes the hand known in advance.
 * Taps on the board turn a world position into a screen point through the main camera. Within an
 * entry the steps build on each other, since a tower has to be placed before it can be selected,
 * moved or upgraded.
 */
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/AllowedCells.h"
#include "battle/board/LevelManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"
#include "engine/render/Camera.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"
#include "support/Boot.h"
#include "support/Finger.h"

namespace playtest {

using namespace battle;
using support::Finger;
using support::Harness;

namespace {

constexpr double kSettleSeconds = 0.7;
// Must match the three buttons Card0 to Card2 that HandPictures taps.
constexpr size_t kHandSize = 3;

void Picture(Harness& game, const std::string& name) {
    game.Wait(kSettleSeconds);
    TakePicture(game, "hud-" + name);
}

Vec2 OnScreen(Vec3 point) {
    return Vec2(Camera::Main()->WorldToScreenPoint(point));
}

// Finds the first active tile that is not among the allowed cells. Positions are compared exactly,
// and the search throws when every active tile is allowed, because the picture of a refusal would
// then be impossible.
Vec3 RefusedCell() {
    const std::vector<Vec3> allowed = Scenes::Find<AllowedCells>()->Cells();
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        if (tile->IsActive() && std::ranges::count(allowed, tile->Position()) == 0) return tile->Position();
    throw std::runtime_error("The tower may stand anywhere");
}

// Offers the keys as a hand, pictures the fronts, turns all three cards over for the backs, and
// turns them face up again. The caller gets the hand still open and can play a card from it. Three
// keys are needed, as all three cards are tapped.
void HandPictures(Harness& game, const std::string& name, const std::vector<std::string>& keys) {
    GameManager::Instance()->ShowCheatSuggestCards(keys);
    Picture(game, name);
    for (const char* button : {"Card0/Info", "Card1/Info", "Card2/Info"})
        Finger(game).TapWhenReady(button);
    Picture(game, name + "-backs");
    for (const char* button : {"Card0/Return", "Card1/Return", "Card2/Return"})
        Finger(game).TapWhenReady(button);
    // Gives the cards time to turn back before the caller's next tap.
    game.Wait(kSettleSeconds);
}

void Hud(Harness& game) {
    support::BattleDriver(game).Start({.chapter = 1});
    game.Wait(4); // for the wave banner to pass
    Finger finger(game);

    HandPictures(game, "towers", {"Cannon", "Mortar", "SmallCorner"});
    finger.TapWhenReady("Card0/Play");
    Picture(game, "placing");
    // The panel is raised directly here, with the tower still on its first cell; the refusal by a
    // real tap follows below.
    GameUI::Instance()->SetCannotPlacePosition(GameManager::Instance()->DeckItem()->Position());
    GameUI::Instance()->ShowCannotPlacePanel();
    Picture(game, "cannot-place");
    GameUI::Instance()->HideCannotPlacePanel();
    // Kept before the tap on the refused cell moves the tower, so that it can be sent back to its
    // first cell and confirmed there.
    const Vec3 place = GameManager::Instance()->DeckItem()->Position();
    finger.Tap(OnScreen(RefusedCell()));
    game.Wait(1);
    finger.TapWhenReady("ConfirmPlacement");
    Picture(game, "refused");
    finger.Tap(OnScreen(place));
    game.Wait(1);
    finger.TapWhenReady("ConfirmPlacement");
    GameUI::Instance()->AddCoin(1240);
    GameUI::Instance()->UpdateXpSlider(0.6f);
    game.Wait(1);
    Picture(game, "playing");

    // Relies on the placement confirmed above, as at(0) throws when there is no tower.
    const Vec3 tower = TurretManager::Instance()->Turrets().at(0)->Position();
    finger.Tap(OnScreen(tower + kUp * 0.3f));
    Picture(game, "tower-info");
    finger.TapWhenReady("DeleteItem");
    Picture(game, "delete");
    finger.TapWhenReady("CancelDelete");

    TurretManager::Instance()->UpgradeTurrets(TurretType::Cannon);
    HandPictures(game, "upgrades", {"UpgradeTurret Cannon", "UpgradeAbility RainBomb", "Spike"});
    HandPictures(game, "tools", {"Switch", "Move", "ExtraRange"});
    finger.TapWhenReady("Card0/Play");
    Picture(game, "swap");
    // Drops the Switch card in Card0, so that Move in Card1 can be played from the same hand.
    finger.TapWhenReady("CancelPlacement");
    finger.TapWhenReady("Card1/Play");
    Picture(game, "move");
    finger.TapWhenReady("Pause");
    Picture(game, "pause");
}

void EveryTowerCard(Harness& game) {
    support::BattleDriver(game).Start({.chapter = 1});
    game.Wait(4);
    std::vector<std::string> hand;
    // Gathers tower names until a hand is full, pictures it under the name of its first tower and
    // starts again. With seven towers that gives two full hands and one left over.
    for (const auto& tower : AppData::Instance()->turrets) {
        hand.push_back(EnumName(tower->turretType));
        if (hand.size() < kHandSize) continue;
        HandPictures(game, "cards-" + hand.front(), hand);
        hand.clear();
    }
    if (hand.empty()) return;
    // Fills up the last hand, so a single leftover tower is shown with two Straight cards.
    hand.resize(kHandSize, "Straight");
    HandPictures(game, "cards-" + hand.front(), hand);
}

/// Their second and fourth upgrades change the most.
void LongestUpgrades(Harness& game) {
    support::BattleDriver driver(game);
    driver.Start({.chapter = 1});
    const TurretType towers[] = {TurretType::Laser, TurretType::Support};
    for (const TurretType type : towers)
        driver.PlaceTower(type);
    // Each round upgrades once, takes the picture and upgrades again. The first picture thus
    // offers the second upgrade after one is done, and the next offers the fourth after three.
    for (const char* name : {"upgrades-second", "upgrades-fourth"}) {
        for (const TurretType type : towers)
            TurretManager::Instance()->UpgradeTurrets(type);
        HandPictures(game, name, {"UpgradeTurret Laser", "UpgradeTurret Support", "UpgradeAbility RainBomb"});
        for (const TurretType type : towers)
            TurretManager::Instance()->UpgradeTurrets(type);
    }
    const Vec3 tower = TurretManager::Instance()->Turrets().at(0)->Position();
    // Ends the offer, so that the tap reaches the tower behind the cards.
    GameManager::Instance()->DoneSuggestCard();
    Finger(game).Tap(OnScreen(tower + kUp * 0.3f));
    Picture(game, "tower-info-upgraded");
}

void Opening(Harness& game) {
    support::BootTo(game, foundation::SceneType::Game);
    game.Step(2); // for the loading overlay to come up
    // Without the two steps above, this could pass at once, before the overlay covers the button.
    game.WaitUntil([] { return Finger::CanPress("Pause"); });
    game.Wait(0.5);
    TakePicture(game, "hud-opening");
    game.WaitUntil([] { return Finger::CanPress("Card0/Play"); });
    Picture(game, "first-offer");
}

const GalleryEntry kOpening({"hud-opening", Opening});
const GalleryEntry kCards({"hud-cards", EveryTowerCard});
const GalleryEntry kUpgrades({"hud-longest-upgrades", LongestUpgrades});
const GalleryEntry kHud({"hud", Hud});

} // namespace
} // namespace playtest
