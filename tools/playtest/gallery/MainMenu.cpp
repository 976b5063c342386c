/*
 * Takes pictures of the main menu in several states of progress, together with its chest panels
 * and the update prompts. Most entries boot with an edited save, wait for the menu to settle and
 * then tap their way to a view. The chest panels and prompts are opened by direct calls with
 * values made up on the spot, so they need no matching progress in the save. Every entry boots for
 * itself and can run without the others.
 */
#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/progression/PlayerXpService.h"
#include "data/save/ProgressionData.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/chests/rewards/RewardUI.h"
#include "menu/update/ForceUpdatePopup.h"
#include "menu/update/UpdateInfoPopup.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/ChestStock.h"
#include "support/Finger.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

namespace playtest {
namespace {

using app::UIScreenName;

// Boots with a fixed save, so that coins, level and chests look the same in each picture that uses
// it. The current chapter stays 2 whatever is unlocked.
void BootToQuietMenu(support::Harness& game, int lastUnlockedChapter) {
    const auto edit = [] {
        data::CurrentInventory().currentChapter = 2;
        data::Hub().OverrideCurrency(18450, data::CurrencyType::Coin);
        data::CurrentProgression().playerLevel.currentLevel = 7;
        // Half the cost of level 7, which leaves the experience midway: a cost of 300 would give
        // 150.
        data::CurrentProgression().playerLevel.experience = data::PlayerXpService::CalculateLevelCost(7) / 2;
        // One chest for each state, ready, unlocking and locked, so a single picture shows all
        // three.
        support::StockChests({support::ReadyChest(data::ChestType::Silver),
                              support::UnlockingChest(data::ChestType::Gold, 134),
                              support::LockedChest(data::ChestType::Plat)});
    };
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = lastUnlockedChapter, .edit = edit});
    support::MenuPlayer(game).Settle();
}

void ShowHome(support::Harness& game) {
    BootToQuietMenu(game, 2);
    TakePicture(game, "menu-home");
    support::Finger(game).Tap("Chapter");
    game.Wait(2);
    TakePicture(game, "menu-chapters");
}

void ShowEpicHome(support::Harness& game) {
    // Unlocks up to chapter 20, where the plain home picture uses 2, before the mode switch is
    // tapped.
    BootToQuietMenu(game, 20);
    support::Finger(game).Tap("ModeSwitch");
    game.Wait(1);
    TakePicture(game, "menu-epic");
}

void ShowFirstHome(support::Harness& game) {
    support::BootTo(game, foundation::SceneType::MainMenu);
    support::MenuPlayer(game).Settle();
    TakePicture(game, "menu-first");
}

/// The longest lists that a chapter fills.
void ShowLastChapter(support::Harness& game) {
    constexpr int kLastChapter = 24;
    // The lambda can use kLastChapter without capturing it because it is a constexpr constant.
    const auto choose = [] { data::CurrentInventory().currentChapter = kLastChapter; };
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = kLastChapter, .edit = choose});
    support::MenuPlayer(game).Settle();
    support::Finger finger(game);
    // Each word is both the end of the button path and the end of the picture name: troops taps
    // Details/troops and gives menu-last-troops.
    for (const std::string detail : {"troops", "bosses", "paths", "topClass"}) {
        finger.Tap("Details/" + detail);
        game.Wait(1);
        TakePicture(game, "menu-last-" + detail);
    }
    finger.Tap("Chapter");
    game.Wait(2);
    finger.Tap("ChapterSelection-Canvas/top");
    game.Wait(2);
    // The entry has to be scrolled into view before it can be pictured and tapped.
    finger.ScrollTo(support::Finger::Find("Chapter 24/preview"));
    TakePicture(game, "menu-last-list");
    finger.Tap("Chapter 24/preview");
    game.Wait(1);
    TakePicture(game, "menu-last-preview");
}

void ShowChestPanels(support::Harness& game) {
    BootToQuietMenu(game, 2);
    // Get must find the Gold chest, as its result is dereferenced at once. The copy then serves
    // both panels.
    const data::ChestData chest = *data::AppData::Instance()->chestResources->Get(data::ChestType::Gold);
    menu::BattleTabUI::Instance()->ShowUnlockChestWithGem(chest, {}, "24");
    game.Wait(1);
    TakePicture(game, "menu-chest-unlock");
    // Closes the unlock panel so that it does not stay in the picture of the rewards.
    support::Finger(game).Tap("ChestPanels/close");

    // A reward filled in by hand, 1200 coins and one Rare Tesla card, keeps the panel the same in
    // every run.
    data::DataRewardResult result;
    result.coinReward = 1200;
    result.turretRewards.push_back({data::TurretType::Tesla, data::RarityType::Rare});
    const auto panel = engine::Scenes::Find<menu::RewardUI>();
    panel->Show();
    // Awaiting the update takes the place of a fixed wait: the picture is taken once the panel has
    // finished it.
    game.Await(panel->UpdateData(result, chest));
    TakePicture(game, "menu-chest-rewards");
}

void ShowUpdatePrompts(support::Harness& game) {
    // The prompts are opened through the navigation manager, so an empty scene is enough and no
    // menu shows behind them.
    support::BootToEmptyScene(game);
    const auto navigation = app::NavigationManager::Instance();
    navigation->ShowPopup<menu::ForceUpdatePopup>(UIScreenName::NewUpdatePopup)->UpdateView("1.2.0", false);
    game.Wait(1);
    TakePicture(game, "menu-update");
    navigation->ShowPopup<menu::UpdateInfoPopup>(UIScreenName::UpdateInfoPopup)
        ->UpdateView("_WHATS_NEW_TITLE", "_WHATS_NEW_TEXT");
    game.Wait(1);
    TakePicture(game, "menu-whats-new");
}

const GalleryEntry homeEntry({"menu-home", ShowHome});
const GalleryEntry epicEntry({"menu-epic", ShowEpicHome});
const GalleryEntry firstEntry({"menu-first", ShowFirstHome});
const GalleryEntry lastEntry({"menu-last", ShowLastChapter});
const GalleryEntry chestEntry({"menu-chest", ShowChestPanels});
const GalleryEntry updateEntry({"menu-update", ShowUpdatePrompts});

} // namespace
} // namespace playtest
