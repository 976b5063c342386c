/*
 * Presents queued chest openings one at a time. UpdateView adds an opening, and a coroutine shows
 * the chest closed, resolves its deferred rewards and plays the opening. Taps then bring up the
 * rewards one by one until the summary appears, and the final continue closes the popup, settles
 * the opening and turns to the next. The front of chestRewardList stays the current chest until
 * FinalizeCurrentChestAsync pops it, and isProcessingChest keeps a second one from starting
 * meanwhile. Show has to run before UpdateView, because a view that is already active skips its
 * reset. A Hide outside finalizing settles the whole queue at once.
 */
#include "menu/shop/opening/ShopChestRewardsView.h"

#include "app/media/OrvCrashDebug.h"
#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/shell/boot/MainSceneHandler.h"
#include "menu/shop/opening/ChestSettlement.h"
#include "menu/shop/opening/OpeningChest.h"
#include "menu/shop/page/ShopListView.h"
#include "menu/shop/page/ShopTabUI.h"
#include "menu/shop/rewards/RewardView.h"

namespace menu {

using app::EClipType;
using app::NavigationManager;
using app::SoundManager;
namespace OrvCrashDebug = app::OrvCrashDebug;

namespace {

constexpr float kLoweredMusicVolume = 0.5f;
// Stretches the wait for the popup's entrance: an entrance of 0.5 seconds gives a wait of 0.6.
constexpr float kPopupEnterFactor = 1.2f;
/// A reward rises from this far below its resting place, which is the origin of its parent.
constexpr float kRiseDistance = 500;

void Trace(std::string_view line) {
    Log::Info(fmt::format("[ShopChestRewardsView] {}", line));
}

// Farsi puts the kind's word before the name and other languages put it after, so word W and name
// N give "W N" or "N W".
std::string GetPostfixOrder(std::string_view postfixKey, std::string_view titleKey) {
    const std::string postfix = app::Localize(postfixKey);
    const std::string title = app::LocalizeOrKey(titleKey);
    return StringHelper::IsFarsi() ? postfix + " " + title : title + " " + postfix;
}

std::string TitleOf(const RewardItemDTO& item) {
    if (item.rewardType == RewardType::Blueprint) return GetPostfixOrder("_TITLE_REWARD_BLUEPRINT", item.text);
    if (item.rewardType == RewardType::Greenprint) return GetPostfixOrder("_TITLE_REWARD_GREENPRINT", item.text);
    return app::LocalizeOrKey(item.text);
}

// Undoes what Show and InitView did to the sound. The volume goes to 1 and not to a remembered
// value, so running it at the summary and again on Hide gives the same result.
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

// isActive is set while a chest is being presented, so coming back to the popup then keeps its
// state. Running InitView at that point would hide the rewards or the summary in the middle of the
// presentation.
void ShopChestRewardsView::Show(ScreenDataPtr) {
    if (isActive) return; // Back from under another popup.
    InitView();
    if (const Ref<SoundManager> sound = SoundManager::Instance()) sound->SetMusicVolume(kLoweredMusicVolume);
}

// Hiding panelRewards also resets IsSummaryShown, without which HandleChestCompletion would return
// early for the next chest.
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
    // While finalizing, the finished chest is still at the front, so after this push index 1
    // exists: a queue of A becomes A, B and B is shown. A third chest pushed then still leaves B
    // on display.
    chestRewardList.push_back(std::make_shared<ChestRewardDTO>(std::move(chestReward)));
    // The popup is up again while the last chest's rewards still fly: the next one waits there, closed.
    if (isFinalizingRewards) chest->ShowClosed(chestRewardList[1]->chestClosedIcon);
    StartNextChest();
}

// Called after each push and at the end of each finalizing. A call that comes while a chest is in
// progress does nothing, and that chest's own finalizing picks up the next one.
void ShopChestRewardsView::StartNextChest() {
    if (isProcessingChest || chestRewardList.empty()) {
        Trace(fmt::format("ProcessNextChestReward: Skipping, isProcessingChest={}, chestRewardList.Count={}",
                          isProcessingChest, chestRewardList.size()));
        return;
    }
    flow = Start(ProcessNextChestReward());
}

Task<> ShopChestRewardsView::ProcessNextChestReward() {
    // The coroutine holds its own shared copy, so the opening outlives a change to the queue
    // during the waits below.
    const Opening opening = chestRewardList.front();
    isProcessingChest = true;
    isActive = true;
    canTapScreen = false;
    // Finalizing the previous chest switched this button off.
    finalContinueButton->SetInteractable(true);
    chest->ShowClosed(opening->chestClosedIcon);

    co_await ResolveDeferredRewards(opening);
    // Copied only after the deferred rewards are resolved, so that what the grant puts into the
    // opening is included. ShowReward consumes this copy, while opening->rewards stays whole for
    // the summary.
    rewardItems.assign(opening->rewards.begin(), opening->rewards.end());
    co_await AnimateChestOpen(opening);
    ShowReward();
}

// An opening without a factory goes on without any wait. Otherwise the grant is held back until
// the popup's entrance is over and one more frame has passed.
Task<> ShopChestRewardsView::ResolveDeferredRewards(Opening opening) {
    if (!opening->rewardFactory) co_return;
    co_await RealSeconds(UIMotion::PopupEnterDuration() * kPopupEnterFactor);
    co_await NextFrame();
    ChestSettlement::GrantDeferredRewards(*opening);
}

// The skip button and the reward container appear only once the chest has opened, and canTapScreen
// is still false, so nothing can be skipped before that.
Task<> ShopChestRewardsView::AnimateChestOpen(Opening opening) {
    Trace("Skip button disabled during AnimateChestOpen.");
    co_await chest->PlayChestOpenAnimation(opening->chestOpenIcon);
    skipRewardButton->SetActive(true);
    rewardsContainer->SetActive(true);
    Trace("AnimateChestOpen finished. Skip button enabled.");
}

// Takes one reward from rewardItems per call. With three rewards, the end of the opening shows the
// first, two advancing taps show the others, and the third such tap finds the list empty and leads
// to the summary.
void ShopChestRewardsView::ShowReward() {
    Trace(fmt::format("ShowReward called. rewardItems count: {}", rewardItems.size()));
    if (rewardItems.empty()) {
        Trace("No more individual rewards. Calling HandleChestCompletion.");
        HandleChestCompletion();
        return;
    }
    // Moved out before pop_front, which destroys the element.
    const RewardItemDTO item = std::move(rewardItems.front());
    rewardItems.pop_front();
    canTapScreen = false;
    chest->PlayChestPunch();
    rewardTitleText->SetText(TitleOf(item));

    const std::string summary = fmt::format("rewardType={}, amount={}", item.rewardType, item.amount);
    OrvCrashDebug::Log(fmt::format("Reward item bind START {}, text={}, icon={}, background={}", summary, item.text,
                                   OrvCrashDebug::DescribeSprite(item.icon),
                                   OrvCrashDebug::DescribeSprite(item.background)));
    Bind(*rewardView, item);
    OrvCrashDebug::Log("Reward item bind END " + summary);
    RaiseReward();
}

// Tile and title start at scale zero, 500 units below their resting place. All four tweens are
// inserted at time 0, so they run together and end together.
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
    // Taps are accepted only if the popup is still active when the tween ends, so a late
    // completion cannot enable them after closing.
    rewardTween.OnComplete([this] { canTapScreen = isActive; });
}

// The scale is set for every type and not just for prints, because the same tile shows one reward
// after another and would otherwise keep the print scale.
void ShopChestRewardsView::Bind(RewardView& tile, const RewardItemDTO& item) const {
    const bool isPrint = item.rewardType == RewardType::Blueprint || item.rewardType == RewardType::Greenprint;
    tile.UpdateView(item.background, item.icon, item.color, item.amount, item.rewardType);
    tile.SetIconScale(isPrint ? printRewardScale : 1);
}

bool ShopChestRewardsView::IsSummaryShown() const {
    return panelRewards->IsActiveSelf();
}

// The order of the cases matters. On the summary a tap acts as the final continue; during a rise
// it only completes the tween, whose callback then allows taps; the tap after that shows the next
// reward.
void ShopChestRewardsView::OnTapToContinueClicked() {
    if (IsSummaryShown()) {
        OnFinalContinueClicked();
    } else if (rewardTween.IsAlive()) {
        rewardTween.Complete();
    } else if (!canTapScreen) {
        Trace("Tap ignored: Chest open animation not finished.");
    } else {
        Trace("Tap to continue clicked.");
        ShowReward();
    }
}

// Ignored while a reward is still rising too, since ShowReward clears canTapScreen until the tween
// ends. Rewards not yet shown still appear in the summary, which reads the opening's full list.
void ShopChestRewardsView::OnSkipRewardClicked() {
    if (!canTapScreen) {
        Trace("Skip ignored: Chest open animation not finished.");
        return;
    }
    Trace("Skip Reward button clicked.");
    HandleChestCompletion();
}

// Reached by the last tap and by skipping. The check on the panel keeps a second call from
// building the summary again.
void ShopChestRewardsView::HandleChestCompletion() {
    if (IsSummaryShown()) return;
    Trace("HandleChestCompletion called (preparing summary data).");
    // The reference stays valid here because the front is popped only after finalizing has begun.
    const RewardItems& rewards = chestRewardList.front()->rewards;
    OrvCrashDebug::Log(fmt::format("ShopChestRewardsView summary START rewardCount={}", rewards.size()));
    canTapScreen = false;
    RestoreSound();
    ShowSummary(rewards);
    MainSceneHandler::UpdateDetails();
}

void ShopChestRewardsView::ShowSummary(const RewardItems& rewards) {
    Trace("Showing summary panel.");
    rewardTween.Stop();
    rewardsContainer->SetActive(false);
    skipRewardButton->SetActive(false);
    panelRewards->SetActive(true);
    rewardsCanvasGroup->SetAlpha(0);
    const TweenOptions soft{.ease = UIMotion::SoftEasing(), .useUnscaledTime = true};
    TweenUtils::DOFade(rewardsCanvasGroup, 1, UIMotion::EnterDuration(), soft);

    Trace(fmt::format("Populating summary view with {} items.", rewards.size()));
    // A sequence left from the previous chest must not go on scaling tiles that are about to be
    // bound anew.
    allRewardsSequence.Stop();
    allRewardsSequence = Sequence::Create(rewardsCanvasGroup, {.useUnscaledTime = true});
    for (const Ref<RewardView>& tile : allRewards)
        tile->Hide();
    for (size_t i = 0; i < rewards.size(); ++i) {
        // Surplus rewards are only left off the panel, and the list itself is untouched. With 8
        // tiles and 10 rewards, the first 8 are shown and the warning is logged twice.
        if (i >= allRewards.size()) {
            Log::Warning("Not enough RewardView UI elements in 'allRewards' list to display all reward items. "
                         "Consider increasing the size of 'allRewards' list in the inspector.");
            continue;
        }
        const Ref<Transform> tile = allRewards[i]->Root();
        Bind(*allRewards[i], rewards[i]);
        tile->SetLocalScale(Vec3(0));
        allRewardsSequence.Insert(0, TweenUtils::DOScale(tile, 1.0f, UIMotion::RewardPopDuration(), soft));
    }
    allRewardsSequence.OnComplete([] { Trace("All summary reward animations completed."); });
}

// The first press during the tiles' entrance only completes it, and the next one finalizes. The
// isActive check also guarantees a front element for the log below, because the flag is set with a
// chest queued and cleared before the queue is popped or emptied.
void ShopChestRewardsView::OnFinalContinueClicked() {
    Trace("Final Continue button clicked.");
    if (!isActive) return;
    OrvCrashDebug::Log(fmt::format("ShopChestRewardsView final continue CLICK cachedRewardCount={}, queueCount={}",
                                   chestRewardList.front()->rewards.size(), chestRewardList.size()));
    if (allRewardsSequence.IsAlive()) {
        Trace("Completing summary animations.");
        allRewardsSequence.Complete();
        return;
    }
    flow = Start(FinalizeCurrentChestAsync());
}

Task<> ShopChestRewardsView::FinalizeCurrentChestAsync() {
    Trace("Closing shop chest rewards view.");
    const Opening opening = chestRewardList.front();
    // Set before the popup closes: a Hide that comes now stops the presentation but leaves the
    // queue and this coroutine alone. Clearing isActive makes further continue presses do nothing.
    isFinalizingRewards = true;
    isActive = false;
    finalContinueButton->SetInteractable(false);
    co_await NavigationManager::Instance()->CloseTopPopupAsync();
    co_await RealSeconds(UIMotion::DynamicBackgroundFadeDuration());
    co_await ChestSettlement::PlayCollectParticlesAndCommitCurrencyAsync(opening, GetTransform()->Position());

    ChestSettlement::InvokeAction(*opening);
    if (ShopTabUI::Instance) ShopTabUI::Instance->GetShopListView()->UpdateView();

    // Popped only after the currency is committed and the action has run, so until then
    // GrantWhatIsPending still covers this opening.
    chestRewardList.pop_front();
    Trace(fmt::format("Current chest removed from queue. Remaining chests: {}", chestRewardList.size()));
    if (!chestRewardList.empty()) NavigationManager::Instance()->ShowPopup(Name());
    // Both flags must be cleared before StartNextChest, which would otherwise skip the next chest.
    isProcessingChest = false;
    isFinalizingRewards = false;
    Trace("Processing complete. Checking for next chest.");
    StartNextChest();
}

// During finalizing only the presentation stops, as the running coroutine settles the chest
// itself. In any other case the flow is cancelled first, so it cannot resume on a chest that is
// being settled here, and then each queued opening is settled without animation.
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
    // The loop runs over a copy of the queue, so an opening added during a grant does not disturb
    // it. The elements are shared pointers, so the grant acts on the queued openings themselves,
    // which stay in the queue.
    for (const Opening& opening : std::deque(chestRewardList))
        ChestSettlement::GrantDeferredRewards(*opening);
}

} // namespace menu
