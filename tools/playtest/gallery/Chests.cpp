/*
 * Plays one session on the chest slots of the main menu and takes a picture at each stage. A chest
 * is started, looked at while it unlocks, and compared with one that is queued; then a ready chest
 * is opened and its reward view tapped through to the end. The session is one chain, so each tap
 * counts on the state left by the steps before it. The last two pictures, of a card reveal and a
 * contents preview, are opened by direct calls instead.
 */
#include "app/NavigationManager.h"
#include "economy/chests/ChestRewardHelper.h"
#include "economy/rewards/CardFamilies.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "playtest/Playtest.h"
#include "support/ChestStock.h"
#include "support/MenuPlayer.h"

namespace playtest {
namespace {

using data::ChestType;

void Chests(support::Harness& game) {
    support::Finger finger(game);
    const auto picture = [&](const std::string& name, double wait = 0.8) {
        game.Wait(wait);
        TakePicture(game, "chests-" + name);
    };
    const auto close = [&] { support::MenuPlayer(game).Settle(); };
    support::BootTo(game, foundation::SceneType::MainMenu,
                    {.lastUnlockedChapter = 2, .edit = [] {
                         // The order matters, because the taps below go by slot: Chest0 is the
                         // ready one that gets opened, Chest1 is locked and then started, and
                         // Chest2 is pictured as queued while Chest1 unlocks.
                         support::StockChests({support::ReadyChest(ChestType::Great),
                                               support::LockedChest(ChestType::Gold),
                                               support::LockedChest(ChestType::Plat)});
                     }});
    close();
    picture("slots");
    finger.Tap("Chest1");
    picture("locked");
    finger.Tap("ChestPanelPopup/remove");
    picture("remove");
    finger.Tap("RemoveChestConfirmationPopup/cancel");
    // The removal was cancelled above, so Chest1 is still there to start.
    finger.TapWhenReady("ChestPanelPopup/start");
    picture("slots-unlocking", 1.5);
    finger.Tap("Chest1");
    picture("unlocking");
    close();
    finger.Tap("Chest2");
    picture("queued");
    close();

    finger.Tap("Chest0");
    picture("burst", 1.2);
    picture("reveal");
    finger.Tap("ShopChestRewardsPopup/tap");
    picture("reveal-print", 0.4);
    finger.Tap("ShopChestRewardsPopup/skip");
    picture("summary");
    finger.Tap("ShopChestRewardsPopup/continue");
    picture("collect");
    close();

    // Hands over a fixed Epic card, so this picture does not depend on what Chest0 gave.
    menu::MainSceneHandler::ShowChestRewardView(
        {.rewards = {economy::TurretRewards::CardItem(data::TurretType::FlameThrower, data::RarityType::Epic)}});
    picture("reveal-card", 3);
    close();

    // This Gold chest is made on the spot, apart from those stocked at the start.
    const auto contents =
        game.Await(economy::ChestRewardHelper::GetChestRewardResult(support::LockedChest(ChestType::Gold)));
    menu::RewardsPreviewPopup::Open(economy::ChestRewardHelper::GetChestRewardData(contents.value()).rewards);
    picture("rewards-preview");
}

const GalleryEntry kChests({"chests", Chests});

} // namespace
} // namespace playtest
