#pragma once

#include "app/navigation/UIPopup.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Sequence.h"
#include "menu/frame/bars/CurrencyCaptureSession.h"

namespace engine {
class Button;
class CanvasGroup;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// Shows rewards that were just granted, and sends them flying to the header when it closes.
class RewardsPreviewPopup : public app::UIPopup {
public:
    /// Opens the popup and fills it.
    static void Open(RewardItems rewards, std::function<void()> onClose = {});

    app::UIScreenName Name() const override { return app::UIScreenName::RewardPreviewPopup; }
    void Hide() override;
    /// `onClose` runs once, also when there is nothing to show.
    void ShowReview(RewardItems rewards, std::function<void()> onClose = {});

    void OnCreated() override;

private:
    void PopulateRewards();
    void FlyRewardsHome() const;

    Ref<CanvasGroup> rewardsCanvasGroup;
    std::vector<Ref<app::RewardView>> rewardViewPool;
    Ref<Button> continueButton;
    FIELDS(rewardsCanvasGroup, rewardViewPool, continueButton)

    Sequence rewardSequence;
    RewardItems currentRewards;
    std::optional<CurrencyCaptureSession> heldCounters;
    bool hasClosedView = false;
    std::vector<std::function<void()>> closeActions;
};

} // namespace menu
