#include "menu/MainSceneHandler.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/rewards/RewardItemDTO.h"
#include "data/store/ShopRedirectorData.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointer/Press.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/battletab/ChangeModeAction.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/merge/MergeResultView.h"
#include "menu/chests/opening/ShopChestRewardsView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/frame/pager/TabManager.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/minishop/ShopRedirectorPopUp.h"
#include "menu/shop/offers/OfferPackPopupManager.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"
#include "menu/shop/threetier/MiniMidiMaxiController.h"
#include "menu/update/UpdateInfoPopupManager.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;

REGISTER_COMPONENT(MainSceneHandler)

void MainSceneHandler::ApplySavedGameMode(GameMode mode) {
    AppData::Instance()->SetGameMode(mode);
    if (const Ref<ChangeModeAction> modeSwitch = ChangeModeAction::Find()) modeSwitch->SetGameMode(mode);
    if (TabManager::IsExist()) TabManager::Instance()->ApplyBackgroundColor(TabNames::kBattle);
}

void MainSceneHandler::UpdateDetails() {
    if (const Ref<HeaderUI> header = HeaderUI::Find()) header->UpdateCounters();
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->CheckForUpgrade();
}

void MainSceneHandler::RefreshHoldings() {
    UpdateDetails();
    CollectionTabUI::RefreshIfPresent();
    if (ShopTabUI::Instance) ShopTabUI::Instance->ChestsSectionUpdateView();
}

void MainSceneHandler::LetBattleWait() {
    BattleTabUI::Instance()->BattleButton()->CoolDown(kBurstSeconds);
}

void MainSceneHandler::ShowChestRewardView(ChestRewardDTO chestReward) {
    namespace Crash = OrvCrashDebug;
    RewardPresentationCoordinator::Instance().PrepareFromGrantedRewards(chestReward);
    Crash::Log(fmt::format("MainSceneHandler.ShowChestRewardView START rewardCount={}, closed={}, open={}",
                           chestReward.rewards.size(), Crash::DescribeSprite(chestReward.chestClosedIcon),
                           Crash::DescribeSprite(chestReward.chestOpenIcon)));
    NavigationManager::Instance()
        ->ShowPopup<ShopChestRewardsView>(UIScreenName::ShopChestRewardsPopup)
        ->UpdateView(std::move(chestReward));
    Crash::Log("MainSceneHandler.ShowChestRewardView END");
}

void MainSceneHandler::ShowShopRedirectorPopup(const ShopRedirectorData& data) {
    if (!NavigationManager::IsExist()) return;
    const auto popup = NavigationManager::Instance()->ShowPopup<ShopRedirectorPopUp>(UIScreenName::ShopRedirector);
    if (popup) popup->InitView(data);
}

void MainSceneHandler::ShowSubscriptions() {
    SubscriptionPopUp::Open();
}

void MainSceneHandler::ShowOfferPack(const std::string& productId, const std::string& source) {
    offerPackPopupManager->ShowOfferPack(productId, source);
}

static Ref<MergeResultView> OpenMergeResult() {
    return NavigationManager::Instance()->ShowPopup<MergeResultView>(UIScreenName::MergeResultPopup);
}

void MainSceneHandler::ShowTurretMergeResult(const TurretItemPtr& item) {
    OpenMergeResult()->TurretMergeUpdateView(item);
}

void MainSceneHandler::ShowTurretMergeAllResult(const Cards<TurretItem>& items) {
    OpenMergeResult()->TurretMergeAllUpdateView(items);
}

void MainSceneHandler::ShowAbilityMergeResult(const AbilityItemPtr& item) {
    OpenMergeResult()->AbilityMergeUpdateView(item);
}

void MainSceneHandler::ShowAbilityMergeAllResult(const Cards<AbilityItem>& items) {
    OpenMergeResult()->AbilityMergeAllUpdateView(items);
}

} // namespace menu
