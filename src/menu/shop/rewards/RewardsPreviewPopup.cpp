/*
 * Shows a list of rewards on pooled tiles and, on closing, sends them flying from those tiles.
 * Open brings up the popup and passes the list to ShowReview, which stores the close action, holds
 * the counters and fills the tiles. Hide then starts the flight, releases the counters and runs
 * the stored actions, once for each showing.
 */
#include "menu/shop/rewards/RewardsPreviewPopup.h"

#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/bars/HeaderUI.h"

namespace menu {

REGISTER_COMPONENT(RewardsPreviewPopup)

void RewardsPreviewPopup::Open(RewardItems rewards, std::function<void()> onClose) {
    app::NavigationManager::Instance()
        ->ShowPopup<RewardsPreviewPopup>(app::UIScreenName::RewardPreviewPopup)
        ->ShowReview(std::move(rewards), std::move(onClose));
}

void RewardsPreviewPopup::OnCreated() {
    continueButton->onClick.Subscribe(this, [] { app::CloseTopPopup(); });
}

void RewardsPreviewPopup::ShowReview(RewardItems rewards, std::function<void()> onClose) {
    if (rewards.empty()) Log::Warning("[MilestoneReview] No rewards passed to ShowReview.");
    // Whoever's list is replaced while the popup is open still hears of the close.
    if (onClose) closeActions.push_back(std::move(onClose));
    // Lets the next Hide do its work again after an earlier close.
    hasClosedView = false;
    // Held until Hide resets it. A second ShowReview replaces the session, so there is never more
    // than one.
    heldCounters.emplace(HeaderUI::Find());
    currentRewards = std::move(rewards);
    PopulateRewards();
}

void RewardsPreviewPopup::PopulateRewards() {
    rewardSequence.Stop();
    rewardsCanvasGroup->SetAlpha(0);
    rewardSequence = Sequence::Create(rewardsCanvasGroup, {.useUnscaledTime = true})
                         .Chain(TweenUtils::DOFade(rewardsCanvasGroup, 1, UIMotion::EnterDuration(),
                                                   {.ease = UIMotion::SoftEasing()}))
                         .ChainDelay(UIMotion::ContentRevealDelay());

    for (size_t i = 0; i < rewardViewPool.size(); ++i) {
        // Tiles beyond the list are switched off, so a shorter list leaves none from a longer one.
        // With 6 tiles and 8 rewards, the first 6 are shown and a warning is logged.
        rewardViewPool[i]->SetActive(i < currentRewards.size());
        if (i < currentRewards.size()) rewardViewPool[i]->UpdateView(currentRewards[i]);
    }
    if (currentRewards.size() > rewardViewPool.size())
        Log::Warning("[MilestoneReview] Not enough reward views in pool, expand in inspector.");
}

void RewardsPreviewPopup::Hide() {
    // A repeated Hide stops here, so the rewards fly and the close actions run only once.
    if (std::exchange(hasClosedView, true)) return;
    FlyRewardsHome();
    heldCounters.reset();
    rewardSequence.Complete();
    // The list is emptied before the actions run, so an action that opens the popup again adds to
    // a fresh list and does not disturb this loop.
    for (const std::function<void()>& action : std::exchange(closeActions, {}))
        RunGuarded(this, action);
}

void RewardsPreviewPopup::FlyRewardsHome() const {
    const auto particles = battle::UIParticleCollectableManager::Instance();
    if (!particles) return;
    // Only rewards that have a tile can fly, as the tile's position is the starting point.
    for (size_t i = 0; i < std::min(currentRewards.size(), rewardViewPool.size()); ++i) {
        const RewardItemDTO& item = currentRewards[i];
        if (rewardViewPool[i]->IsActive())
            particles->SpawnRewardParticle(rewardViewPool[i]->Root()->Position(), item, item.amount);
    }
}

} // namespace menu
