#include "tutorial/menu/guides/SkillUpgradeTutorial.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/MainHallResources.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/ui/controls/Button.h"
#include "menu/frame/pager/TabManager.h"
#include "menu/hall/SkillTabUI.h"
#include "menu/hall/SkillUpgradePanel.h"
#include "tutorial/menu/HeldList.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

constexpr int kLevelupCountAtStart = 2;
constexpr FocusStyle kOnNode = {.hand = HandPosition::Right, .message = "_GUIDE_HALL_NEXT"};
constexpr FocusStyle kOnUpgrade = {.hand = HandPosition::Right, .message = "_GUIDE_HALL_BUY"};

Ref<menu::SkillTabUI> SkillPage() {
    return menu::TabManager::Instance()->GetScreenForPage(menu::kSkillPage).As<menu::SkillTabUI>();
}

Ref<Button> UpgradeNode() {
    return SkillPage()->AvailableUpgradeButton();
}

Ref<Button> UpgradeButton() {
    return SkillPage()->UpgradePanel()->ConfirmButton();
}

Task<> OpenUpgradeNode(TutorialContext ctx) {
    const HeldList list(SkillPage()->ScrollRect());
    co_await ctx.FocusUntilClick(UpgradeNode, StepContext::Page(menu::kSkillPage), kOnNode);
}

} // namespace

REGISTER_COMPONENT(SkillUpgradeTutorial)

bool SkillUpgradeTutorial::CanExecute() const {
    if (CurrentProgression().IsFeatureLocked(FeatureType::SkillTab)) return false;
    const Ref<AppData> appData = AppData::Instance();
    const int next = appData->mainHallResourceData->StatLevels().levelupCount;
    return next == kLevelupCountAtStart &&
           Hub().GetCurrencyBalance(CurrencyType::Coin) >= appData->GetMainHallUpgradeCost(next);
}

Task<> SkillUpgradeTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    co_await ctx.FocusTab(SkillTab, menu::kSkillPage, {.mirrorHand = true, .message = "_GUIDE_HALL"});
    co_await OpenUpgradeNode(ctx);
    co_await ctx.FocusUntilClick(UpgradeButton, StepContext::MainMenu(), kOnUpgrade);
    LogComplete();
}

} // namespace tutorial
