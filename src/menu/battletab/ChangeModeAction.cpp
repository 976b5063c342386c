#include "menu/battletab/ChangeModeAction.h"

#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/battletab/ChangeModeButton.h"

namespace menu {

REGISTER_COMPONENT(ChangeModeAction)

Ref<ChangeModeAction> ChangeModeAction::Find() {
    const Ref<BattleTabUI> battleTab = BattleTabUI::Instance();
    return battleTab ? battleTab->GetComponentInChildren<ChangeModeAction>(true) : nullptr;
}

void ChangeModeAction::InitView() {
    const Ref<AppData> appData = AppData::Instance();
    SetGameMode(appData->isEpic ? GameMode::Epic : appData->gameMode);
    modeButton->onClick.Unsubscribe(this);
    modeButton->onClick.Subscribe(this, &ChangeModeAction::Toggle);
    changeModeButton->InitView();
    modeButton->SetActive(CurrentProgression().lastUnlockedChapter >=
                          appData->GetFeatureRequiredChapterByType(FeatureType::EpicChallenges));
}

void ChangeModeAction::Toggle() {
    SetGameMode(GameMode() == GameMode::Normal ? GameMode::Epic : GameMode::Normal);
    ProgressionSystem::MoveToFrontier(std::max(ProgressionSystem::GetLastUnlockedChapter(), 0));
    battleTab->Show({});
    if (GameMode() == GameMode::Epic) app::ShowToast(Localize("FeatureEpicChallengesInfo"));
    BetterDebug::Log("Game mode switched to: " + EnumName(GameMode()));
}

} // namespace menu
