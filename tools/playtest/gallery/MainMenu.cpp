#include "app/navigation/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "menu/shell/update/ForceUpdatePopup.h"
#include "menu/shell/update/UpdateInfoPopup.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/Harness.h"

namespace playtest {
namespace {

using app::UIScreenName;

void BootToQuietMenu(support::Harness& game, int lastUnlockedChapter) {
    const auto edit = [] {
        data::CurrentInventory().currentChapter = 2;
        data::Hub().OverrideCurrency(18450, data::CurrencyType::Coin);
    };
    support::BootTo(game, app::SceneType::MainMenu, {.lastUnlockedChapter = lastUnlockedChapter, .edit = edit});
    support::DismissMenuPopups(game);
}

void ShowHome(support::Harness& game) {
    BootToQuietMenu(game, 2);
    TakePicture(game, "menu-home");
    support::Finger(game).Tap("Chapter");
    game.Wait(2);
    TakePicture(game, "menu-chapters");
}

void ShowEpicHome(support::Harness& game) {
    BootToQuietMenu(game, 20);
    support::Finger(game).Tap("ModeSwitch");
    game.Wait(1);
    TakePicture(game, "menu-epic");
}

void ShowUpdatePrompts(support::Harness& game) {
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
const GalleryEntry updateEntry({"menu-update", ShowUpdatePrompts});

} // namespace
} // namespace playtest
