/*
 * Takes gallery pictures of start-up, an unreadable save, settings, dialogs, joker info and
 * demonstration videos. Each scene sets up its own starting point by a boot or a reload. Picture
 * waits and then shoots what is on show; PopupPicture also closes all popups, so that the next one
 * starts from a free screen. Panels that are opened in other ways stay until the scene hides them
 * or ends.
 */
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/dialogs/ConfirmationView.h"
#include "app/media/VideoManager.h"
#include "app/popups/AdConfirmPopUp.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/pause/PanelSettingUI.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/input/Screen.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"

namespace playtest {

using namespace app;
using support::Finger;
using support::Harness;

namespace {

constexpr double kSettleSeconds = 1.3;

void Picture(Harness& game, const std::string& name) {
    game.Wait(kSettleSeconds);
    TakePicture(game, "app-" + name);
}

void PopupPicture(Harness& game, const std::string& name) {
    Picture(game, name);
    game.Await(NavigationManager::Instance()->CloseAllPopupsAsync());
}

void Startup(Harness& game) {
    support::InstallPlayer(game);
    // Preferences are emptied after the install and before LoadInit, so start-up reads none that
    // the install may have written.
    game.Device().preferences->DeleteAll();
    MyScene::LoadInit();
    support::WaitForScene(game, SceneType::Preload);
    // Taken at once, without the wait in Picture, as the splash gives way to the consent.
    TakePicture(game, "app-splash");
    Picture(game, "consent");
    // Hidden, not answered, to clear the view for the prompt, which is built by hand.
    Finger::Find("consent")->SetActive(false);
    Prefab("app/AdTrackingPrompt").Instantiate<AdConfirmPopUp>()->Init({});
    Picture(game, "ad-tracking");
}

void UnreadableSave(Harness& game) {
    // Uses the name UserProfile.json as a folder, so no plain file can be read under it.
    game.Device().files->Replace("UserProfile.json/in-the-way", "");
    MyScene::LoadInit();
    game.WaitUntil([] { return Finger::CanPress("dialog/confirm"); });
    // Comes after the wait, so the errors gathered on the way to the dialog are dropped and later
    // ones are kept.
    game.errors.clear();
    Picture(game, "unreadable-save");
}

void Settings(Harness& game) {
    support::BootToEmptyScene(game);
    for (const UIScreenName name : {UIScreenName::SettingPopup, UIScreenName::LanguagePopup, UIScreenName::RatePopup}) {
        NavigationManager::Instance()->ShowPopup(name);
        PopupPicture(game, EnumName(name));
    }
    // Built straight from its prefab under the navigation's owner, not through ShowPopup; the tap
    // on home then leads to the second picture.
    const auto panel =
        Prefab("app/BattleSettings").Instantiate<battle::PanelSettingUI>(NavigationManager::Instance()->Owner());
    panel->InitView();
    panel->Show(false);
    Picture(game, "battle-settings");
    Finger(game).Tap("home");
    Picture(game, "leave-battle");
}

void Dialogs(Harness& game) {
    support::BootToEmptyScene(game);
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    using enum SystemMessagePopupType;
    for (const SystemMessagePopupType type : {ChestSlotFull, ConnectionLost, ConnectionRequire, DataHasBeenCorrupted}) {
        navigation->ShowSystemMessagePopup(type);
        PopupPicture(game, EnumName(type));
    }
    navigation->ShowError("_SYSTEM_ERROR_MESSAGE");
    PopupPicture(game, "error");
    navigation->ShowPopup<ConfirmationView>(UIScreenName::ConfirmPopup)->UpdateView("_CONTINUE_GAME_MESSAGE", {});
    PopupPicture(game, "confirm");

    AppUI::Instance()->ShowConfirmationPanel("_CONNECTION_FAILED", {}, {}, "_RETRY", "_PLAY_OFFLINE");
    Picture(game, "offline");
    // This panel was opened through AppUI, so it is hidden by a call of its own before the loading
    // screen is pictured.
    AppUI::Instance()->HideSecondaryConfirmationPanel();
    navigation->ShowLoading(true, ELoadingType::LoadingAd);
    ShowToast(Localize("_NOT_AVAILABLE_MESSAGE"));
    Picture(game, "loading-and-toast");
}

/// The joker of the rank with the longest name has the longest title of all bubbles.
void JokerInfo(Harness& game) {
    support::BootToEmptyScene(game);
    // Measures the translated text, not its key, so the rank chosen can change with the language.
    const auto titleLength = [](const RarityData& rank) { return Localize(rank.rarityName).size(); };
    const auto& ranks = AppData::Instance()->rarityResources->rarityDatas;
    // Of equal lengths the first wins; the list must not be empty, as the result is dereferenced.
    const RarityType rank = std::ranges::max_element(ranks, {}, titleLength)->rarityType;
    for (const JokerKind kind : {JokerKind::TurretCard, JokerKind::AbilityCard}) {
        AppUI::Instance()->ShowJokerRewardPopup(kind, rank, Screen::Size() / 2.0f);
        Picture(game, "joker-info-" + EnumName(kind));
    }
}

void Demonstrations(Harness& game) {
    support::BootToEmptyScene(game);
    // Six videos in two columns make three rows, 1036 by 984 with the spacing.
    const auto grid = game.Build(R"(<Grid columns="2" cellSize="512 320" spacing="12" anchor="center" size="0"/>)",
                                 NavigationManager::Instance()->Owner());
    using enum VideoType;
    for (const VideoType type : {Cannon, FlameThrower, Bowling, Support, FrostFall, Juggernaut}) {
        Prefab("app/VideoPlayer").Instantiate<VideoManager>(grid)->PlayVideo(type);
    }
    Picture(game, "demonstrations");
}

const GalleryEntry kDemonstrations({"app-demonstrations", Demonstrations});
const GalleryEntry kJokerInfo({"app-joker-info", JokerInfo});
const GalleryEntry kStartup({"app-startup", Startup});
const GalleryEntry kUnreadableSave({"app-unreadable-save", UnreadableSave});
const GalleryEntry kSettings({"app-settings", Settings});
const GalleryEntry kDialogs({"app-dialogs", Dialogs});

} // namespace
} // namespace playtest
