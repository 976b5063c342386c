#pragma once

#include "app/navigation/UIPopup.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Sequence.h"

#include <deque>

namespace engine {
class Button;
class CanvasGroup;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

class OpeningChest;

/// Presents opened chests, one after another: the chest bursts open, taps reveal its rewards, a summary follows, and
/// the rewards fly home. Callers go through `MainSceneHandler::ShowChestRewardView`. However it is closed, every
/// opening gets its deferred grant and its action exactly once.
class ShopChestRewardsView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ShopChestRewardsPopup; }
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    /// Queues the opening, and starts it if no other is being presented.
    void UpdateView(ChestRewardDTO chestReward);
    /// From the first opening's start until the last one's rewards have been collected.
    bool IsPresenting() const { return !chestRewardList.empty(); }

    void OnCreated() override;
    void OnAppQuit() override { GrantWhatIsPending(); }
    void OnDestroyed() override { GrantWhatIsPending(); }

private:
    using Opening = std::shared_ptr<ChestRewardDTO>;

    void InitView();
    void StartNextChest();
    Task<> ProcessNextChestReward();
    Task<> ResolveDeferredRewards(Opening opening);
    Task<> AnimateChestOpen(Opening opening);
    void QueueReveals(const ChestRewardDTO& opening);
    void ShowReward();
    void RaiseReward();
    float GetRewardIconScale(RewardType type) const;
    void Bind(app::RewardView& tile, const RewardItemDTO& item) const;
    void HandleChestCompletion();
    void ShowSummary();
    void PopInSummaryTiles();
    bool IsSummaryShown() const;

    void OnTapToContinueClicked();
    void OnSkipRewardClicked();
    void OnFinalContinueClicked();
    Task<> FinalizeCurrentChestAsync();
    void StopPresenting();
    void GrantWhatIsPending();

    float printRewardScale = 1;
    Ref<OpeningChest> chest;
    Ref<Text> rewardTitleText;
    Ref<Text> rankText;
    Ref<app::RewardView> rewardView;
    Ref<Button> tapToContinueButton;
    Ref<Button> finalContinueButton;
    Ref<Button> skipRewardButton;
    Ref<SceneObject> rewardsContainer;
    Ref<SceneObject> panelRewards;
    Ref<CanvasGroup> rewardsCanvasGroup;
    std::vector<Ref<app::RewardView>> allRewards;
    FIELDS(printRewardScale, chest, rewardTitleText, rankText, rewardView, tapToContinueButton, finalContinueButton,
           skipRewardButton, rewardsContainer, panelRewards, rewardsCanvasGroup, allRewards)

    /// Oldest first; the head stays until its rewards have been collected.
    std::deque<Opening> chestRewardList;
    /// Not revealed yet.
    RewardItems rewardItems;
    /// Those of which the summary is being built.
    RewardItems allRewardItems;
    /// Those that the summary shows, and that fly home after it.
    RewardItems cachedRewards;
    /// The opening or the finalization that is running.
    TaskHandle flow;
    Sequence rewardTween;
    Sequence allRewardsSequence;
    bool canTapScreen = false;
    /// A chest is on screen.
    bool isActive = false;
    bool isProcessingChest = false;
    /// From the final continue until the rewards are home; a close then keeps the queue.
    bool isFinalizingRewards = false;
};

} // namespace menu
