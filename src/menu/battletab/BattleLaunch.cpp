#include "menu/battletab/BattleLaunch.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "foundation/scene/MyScene.h"
#include "menu/chests/slots/ChestManager.h"
#include "menu/chests/slots/ChestSlotsFullView.h"
#include "monetization/recording/SmartLookInit.h"

namespace menu {
namespace {

using analytics::AnalyticManager;

constexpr const char* kClickEvent = "BattleTabUI_ButtonClicked";
constexpr const char* kButtonType = "Battle button";

bool AreChestSlotsFull() {
    return ChestManager::Instance()->IsChestSlotsFull();
}

} // namespace

std::optional<std::string> BattleLaunch::FindDeckProblem() {
    if (!CurrentPlayerData().HasEnoughCards()) return "_MSG_NOT_ENOUGH_CARD_IN_DECK";
    const size_t abilities = CurrentPlayerData().SelectedAbilities().size();
    if (CurrentProgression().IsFeatureLocked(FeatureType::SecondAbility)) {
        if (abilities == 0) return "_MSG_LEAST_AMOUNT_OF_SKILLS";
    } else if (abilities < 2) {
        return "_MSG_NOT_ENOUGH_ABILITY_IN_DECK";
    }
    return std::nullopt;
}

void BattleLaunch::OnBattleButtonClicked() {
    AnalyticManager::LogEvent(kClickEvent);
    monetization::SmartLookInit::TrackEvent(kClickEvent);
    if (const std::optional<std::string> problem = FindDeckProblem()) return app::ShowToast(Localize(*problem));

    if (!AreChestSlotsFull()) {
        AppData::Instance()->lastLevelData.ResetData();
    } else if (!ChestSlotsFullView::IsHiddenForDay()) {
        app::NavigationManager::Instance()->ShowSystemMessagePopup(SystemMessagePopupType::ChestSlotFull, LoadGame);
        return;
    }
    LoadGame();
}

void BattleLaunch::LoadGame() {
    battle::BattleBilling::GiveUpRun();
    AnalyticManager::LogCrash(
        fmt::format("{} ButtonClicked breadcrumb source=BattleTabUI buttonType={} frame={}, timeScale={}",
                    DataHub::StackDebugPrefix, kButtonType, Time::Frame(), Time::Scale()));
    AnalyticManager::LogEvent(analytics::EventTypes::ButtonClicked, {{"ButtonType", kButtonType}});
    app::PlaySfx(EClipType::StartGame);
    app::NavigationManager::Instance()->ShowLoading(true);
    MyScene::LoadGame();
    CurrentProfile().isPassedGameTutorial = true;
    Hub().SaveProfile();
}

} // namespace menu
