#include "menu/chests/opening/ShopChestRewardsView.h"

#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "economy/rewards/JokerRewards.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointer/Press.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/chests/opening/ChestSettlement.h"
#include "menu/chests/opening/ChestTrace.h"
#include "menu/chests/opening/OpeningChest.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/rewards/RewardTitle.h"

namespace menu {

using app::NavigationManager;
using app::SoundManager;
using data::EClipType;
namespace {

constexpr float kLoweredMusicVolume = 0.5f;
constexpr float kPopupEnterFactor = 1.2f;
/// A reward rises from this far below its resting place, which is the origin of its parent.
constexpr float kRiseDistance = 500;

TweenOptions Soft() {
    return {.ease = UIMotion::SoftEasing(), .useUnscaledTime = true};
}

void RestoreSound() {
    const Ref<SoundManager> sound = SoundManager::Instance();
    if (!sound) return;
    sound->SetMusicVolume(1);
    sound->StopSfx(EClipType::ChestRewardsWindow);
}

} // namespace

REGISTER_COMPONENT(ShopChestRewardsView)

void ShopChestRewardsView::OnCreated() {
    tapToContinueButton->onClick.Subscribe(this, &ShopChestRewardsView::OnTapToContinueClicked);
    skipRewardButton->onClick.Subscribe(this, &ShopChestRewardsView::OnSkipRewardClicked);
    finalContinueButton->onClick.Subscribe(this, &ShopChestRewardsView::OnFinalContinueClicked);
}

void ShopChestRewardsView::Show(ScreenDataPtr) {
    if (isActive) return; // Back from under another popup.
    InitView();
    if (const Ref<SoundManager> sound = SoundManager::Instance()) sound->SetMusicVolume(kLoweredMusicVolume);
}

void ShopChestRewardsView::InitView() {
    panelRewards->SetActive(false);
    rewardsContainer->SetActive(false);
    skipRewardButton->SetActive(false);
    app::PlaySfx(EClipType::ChestRewardsWindow);
}

void ShopChestRewardsView::UpdateView(ChestRewardDTO chestReward) {
    OrvCrashDebug::Log(fmt::format("ShopChestRewardsView.UpdateView START rewardCount={}, closed={}, open={}",
                                   chestReward.rewards.size(),
                                   OrvCrashDebug::DescribeSprite(chestReward.chestClosedIcon),
                                   OrvCrashDebug::DescribeSprite(chestReward.chestOpenIcon)));
    chestRewardList.push_back(std::make_shared<ChestRewardDTO>(std::move(chestReward)));
    ChestTrace::Line(
        fmt::format("UpdateView called with new chest. Chest ID: {}", ChestTrace::IdOf(*chestRewardList.back())));
    // The popup is up again while the last chest's rewards still fly: the next one waits there, closed.
    if (isFinalizingRewards) chest->ShowClosed(chestRewardList[1]->chestClosedIcon);
    StartNextChest();
}

void ShopChestRewardsView::StartNextChest() {
    if (isProcessingChest || chestRewardList.empty()) {
        ChestTrace::Line(fmt::format("ProcessNextChestReward: Skipping, isProcessingChest={}, chestRewardList.Count={}",
                                     isProcessingChest, chestRewardList.size()));
        return;
    }
    flow = Start(ProcessNextChestReward());
}

Task<> ShopChestRewardsView::ProcessNextChestReward() {
    const Opening opening = chestRewardList.front();
    isProcessingChest = true;
    isActive = true;
    canTapScreen = false;
    finalContinueButton->SetInteractable(true);
    chest->ShowClosed(opening->chestClosedIcon);

    co_await ResolveDeferredRewards(opening);
    QueueReveals(*opening);
    co_await AnimateChestOpen(opening);
    ShowReward();
}

Task<> ShopChestRewardsView::ResolveDeferredRewards(Opening opening) {
    if (!opening->rewardFactory) co_return;
    co_await RealSeconds(UIMotion::PopupEnterDuration() * kPopupEnterFactor);
    co_await NextFrame();
    ChestSettlement::GrantDeferredRewards(*opening);
}

void ShopChestRewardsView::QueueReveals(const ChestRewardDTO& opening) {
    ChestTrace::Line(fmt::format("Starting processing for Chest ID: {}", ChestTrace::IdOf(opening)));
    allRewardItems.clear();
    rewardItems.clear();
    ChestTrace::Line(fmt::format("Lists cleared. allRewardItems count: {}, rewardItems count: {}",
                                 allRewardItems.size(), rewardItems.size()));
    ChestTrace::Line(fmt::format("currentChestReward.rewards count: {}", opening.rewards.size()));
    ChestTrace::List("Initial Chest DTO Reward", opening.rewards);
    rewardItems = opening.rewards;
    ChestTrace::Line(fmt::format("rewardItems count after initial population: {}", rewardItems.size()));
    ChestTrace::List("Initial rewardItems content", rewardItems);
}

Task<> ShopChestRewardsView::AnimateChestOpen(Opening opening) {
    ChestTrace::Line("Skip button disabled during AnimateChestOpen.");
    co_await chest->PlayChestOpenAnimation(opening->chestOpenIcon);
    skipRewardButton->SetActive(true);
    rewardsContainer->SetActive(true);
    ChestTrace::Line("AnimateChestOpen finished. Skip button enabled.");
}

void ShopChestRewardsView::ShowReward() {
    ChestTrace::Line(fmt::format("ShowReward called. rewardItems count: {}", rewardItems.size()));
    if (rewardItems.empty()) {
        ChestTrace::Line("No more individual rewards. Calling HandleChestCompletion.");
        HandleChestCompletion();
        return;
    }
    const RewardItemDTO item = std::move(rewardItems.front());
    rewardItems.erase(rewardItems.begin());
    canTapScreen = false;
    chest->PlayChestPunch();
    rewardTitleText->SetText(RewardTitle(item));
    const bool isNamedWithoutRank =
        item.rank != RarityType::None && economy::JokerKindOf(item.rewardType) == JokerKind::None;
    rankText->SetText(isNamedWithoutRank ? AppData::Instance()->rarityResources->GetDisplayName(item.rank) : "");

    const std::string summary = fmt::format("rewardType={}, amount={}", item.rewardType, item.amount);
    OrvCrashDebug::Log(fmt::format("Reward item bind START {}, text={}, icon={}, background={}", summary, item.text,
                                   OrvCrashDebug::DescribeSprite(item.icon),
                                   OrvCrashDebug::DescribeSprite(item.background)));
    Bind(*rewardView, item);
    OrvCrashDebug::Log("Reward item bind END " + summary);
    RaiseReward();
}

void ShopChestRewardsView::RaiseReward() {
    const float seconds = UIMotion::RewardPopDuration();
    rewardTween.Stop();
    // Not owned by the popup, whose own tweens the navigation stops when it covers it.
    rewardTween = Sequence::Create(rewardView, {.useUnscaledTime = true});
    for (const Ref<Transform>& part : {rewardView->Root(), rewardTitleText->GetTransform()}) {
        part->SetLocalScale(Vec3(0));
        part->SetLocalPosition({0, -kRiseDistance, 0});
        rewardTween.Insert(0, TweenUtils::DOScale(part, 1.0f, seconds, {.ease = UIMotion::SoftEasing()}));
        rewardTween.Insert(0, TweenUtils::DOLocalMove(part, Vec3(0), seconds, {.ease = UIMotion::MoveEasing()}));
    }
    rewardTween.OnComplete([this] { canTapScreen = isActive; });
}

float ShopChestRewardsView::GetRewardIconScale(RewardType type) const {
    return type == RewardType::Blueprint || type == RewardType::Greenprint ? printRewardScale : 1;
}

void ShopChestRewardsView::Bind(app::RewardView& tile, const RewardItemDTO& item) const {
    tile.UpdateView(item);
    tile.SetIconScale(GetRewardIconScale(item.rewardType));
}

bool ShopChestRewardsView::IsSummaryShown() const {
    return panelRewards->IsActiveSelf();
}

void ShopChestRewardsView::OnTapToContinueClicked() {
    if (IsSummaryShown()) {
        MainSceneHandler::LetBattleWait();
        OnFinalContinueClicked();
    } else if (rewardTween.IsAlive()) {
        rewardTween.Complete();
    } else if (!canTapScreen) {
        ChestTrace::Line("Tap ignored: Chest open animation not finished.");
    } else {
        ChestTrace::Line("Tap to continue clicked.");
        if (!rewardItems.empty()) return ShowReward();
        ChestTrace::Line("All individual rewards shown. Calling HandleChestCompletion.");
        HandleChestCompletion();
    }
}

void ShopChestRewardsView::OnSkipRewardClicked() {
    if (!canTapScreen) {
        ChestTrace::Line("Skip ignored: Chest open animation not finished.");
        return;
    }
    ChestTrace::Line("Skip Reward button clicked.");
    tapToContinueButton->Rest(kBurstSeconds); // or one more tap would close the list unread
    HandleChestCompletion();
}

void ShopChestRewardsView::HandleChestCompletion() {
    if (IsSummaryShown()) return;
    ChestTrace::Line("HandleChestCompletion called (preparing summary data).");
    const RewardItems& rewards = chestRewardList.front()->rewards;
    OrvCrashDebug::Log(fmt::format("ShopChestRewardsView summary START rewardCount={}", rewards.size()));
    canTapScreen = false;
    allRewardItems = rewards;
    ChestTrace::Line(fmt::format("allRewardItems populated for summary. Count: {}", allRewardItems.size()));
    ShowSummary();
}

void ShopChestRewardsView::ShowSummary() {
    RestoreSound();
    ChestTrace::Line("Showing summary panel.");
    rewardTween.Stop();
    rewardsContainer->SetActive(false);
    skipRewardButton->SetActive(false);
    panelRewards->SetActive(true);
    rewardsCanvasGroup->SetAlpha(0);
    TweenUtils::DOFade(rewardsCanvasGroup, 1, UIMotion::EnterDuration(), Soft());
    PopInSummaryTiles();

    cachedRewards = std::exchange(allRewardItems, {});
    ChestTrace::Line(
        fmt::format("allRewardItems cleared after summary display. Current count: {}", allRewardItems.size()));
    MainSceneHandler::UpdateDetails();
}

void ShopChestRewardsView::PopInSummaryTiles() {
    allRewardsSequence.Stop();
    allRewardsSequence = Sequence::Create(rewardsCanvasGroup, {.useUnscaledTime = true});
    for (const Ref<app::RewardView>& tile : allRewards)
        tile->Hide();
    ChestTrace::Line(fmt::format("All {} RewardView UI elements hidden.", allRewards.size()));
    ChestTrace::Line(fmt::format("Populating summary view with {} items.", allRewardItems.size()));
    for (size_t i = 0; i < allRewardItems.size(); ++i) {
        if (i >= allRewards.size()) {
            Log::Warning("Not enough RewardView UI elements in 'allRewards' list to display all reward items. "
                         "Consider increasing the size of 'allRewards' list in the inspector.");
            continue;
        }
        const Ref<Transform> tile = allRewards[i]->Root();
        Bind(*allRewards[i], allRewardItems[i]);
        Log::Info(fmt::format("  - Displaying Summary Reward {}: {}", i + 1, ChestTrace::Describe(allRewardItems[i])));
        tile->SetLocalScale(Vec3(0));
        allRewardsSequence.Insert(0, TweenUtils::DOScale(tile, 1.0f, UIMotion::RewardPopDuration(), Soft()));
    }
    allRewardsSequence.OnComplete([] { ChestTrace::Line("All summary reward animations completed."); });
}

void ShopChestRewardsView::OnFinalContinueClicked() {
    ChestTrace::Line("Final Continue button clicked.");
    if (!isActive) return;
    OrvCrashDebug::Log(fmt::format("ShopChestRewardsView final continue CLICK cachedRewardCount={}, queueCount={}",
                                   cachedRewards.size(), chestRewardList.size()));
    if (allRewardsSequence.IsAlive()) {
        ChestTrace::Line("Completing summary animations.");
        allRewardsSequence.Complete();
        return;
    }
    flow = Start(FinalizeCurrentChestAsync());
}

Task<> ShopChestRewardsView::FinalizeCurrentChestAsync() {
    ChestTrace::Line("Closing shop chest rewards view.");
    const Opening opening = chestRewardList.front();
    isFinalizingRewards = true;
    isActive = false;
    ChestTrace::Line("View deactivated.");
    finalContinueButton->SetInteractable(false);
    co_await NavigationManager::Instance()->CloseTopPopupAsync();
    co_await RealSeconds(UIMotion::DynamicBackgroundFadeDuration());
    co_await ChestSettlement::PlayCollectParticlesAndCommitCurrencyAsync(opening, std::exchange(cachedRewards, {}),
                                                                         GetTransform()->Position());

    ChestSettlement::InvokeAction(*opening);
    if (ShopTabUI::Instance) ShopTabUI::Instance->GetShopListView()->UpdateView();

    chestRewardList.pop_front();
    ChestTrace::Line(fmt::format("Current chest removed from queue. Remaining chests: {}", chestRewardList.size()));
    if (!chestRewardList.empty()) NavigationManager::Instance()->ShowPopup(Name());
    isProcessingChest = false;
    isFinalizingRewards = false;
    ChestTrace::Line("Processing complete. Checking for next chest.");
    StartNextChest();
}

void ShopChestRewardsView::Hide() {
    StopPresenting();
    if (isFinalizingRewards) return;

    flow.Cancel();
    isProcessingChest = false;
    // Taken out first: an action may hand over a new opening.
    for (const Opening& opening : std::exchange(chestRewardList, {}))
        ChestSettlement::SettleAtOnce(*opening);
}

void ShopChestRewardsView::StopPresenting() {
    RestoreSound();
    canTapScreen = false;
    isActive = false;
    chest->Stop();
    rewardTween.Stop();
    allRewardsSequence.Stop();
    skipRewardButton->SetActive(false);
}

/// What has been paid for must not be lost with the scene.
void ShopChestRewardsView::GrantWhatIsPending() {
    for (const Opening& opening : std::deque(chestRewardList))
        ChestSettlement::GrantDeferredRewards(*opening);
}

} // namespace menu
