#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// The free reward that every player may claim once in a UTC day, as a card of the subscription popup.
class DailyDropCard : public Component {
public:
    static inline Event<> OnDailyDropStateChanged;

    static bool CanClaimDailyDrop();
    void InitView();
    void ClaimReward();

    void OnCreated() override;
    void OnEnabled() override { StartRoutine(RefreshEverySecond()); }

private:
    Task<> RefreshEverySecond();
    void ShowState();

    Ref<Button> claimButton;
    Ref<app::RewardView> rewardView;
    Ref<SceneObject> badgeView;
    Ref<Text> timerText, claimButtonText;
    Ref<SceneObject> timerContainer;
    FIELDS(claimButton, rewardView, badgeView, timerText, claimButtonText, timerContainer)
};

} // namespace menu
