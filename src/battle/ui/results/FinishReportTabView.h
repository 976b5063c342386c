#pragma once

#include "engine/render/Sprite.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class CanvasGroup;
} // namespace engine

namespace battle {

/// Switches the finish screen between its rewards and its damage statistics.
class FinishReportTabView : public Component {
public:
    enum class Tab { Rewards = 0, DamageStats = 1 };

    /// Shows the rewards at once.
    void InitView();
    void ShowRewardsTab(bool instant = false) { ShowTab(Tab::Rewards, instant); }
    void ShowDamageStatsTab(bool instant = false) { ShowTab(Tab::DamageStats, instant); }
    void ShowTab(Tab tab, bool instant);

    void OnEnabled() override { InitView(); }

private:
    void SetChosen(Ref<Button> button, Ref<CanvasGroup> panel, bool chosen, bool instant);

    Ref<Button> rewardsButton;
    Ref<Button> damageStatsButton;
    Sprite activeButtonSprite;
    Sprite inactiveButtonSprite;
    Ref<CanvasGroup> resourcesPanel;
    Ref<CanvasGroup> damageStatsPanel;
    bool useUIMotionConfig = true;
    float fadeDuration = 0.18f;
    float tabOffsetDuration = 0.16f;
    float activeButtonTop = -20;
    float inactiveButtonTop = 0;
    FIELDS(rewardsButton, damageStatsButton, activeButtonSprite, inactiveButtonSprite, resourcesPanel, damageStatsPanel,
           useUIMotionConfig, fadeDuration, tabOffsetDuration, activeButtonTop, inactiveButtonTop)

    bool isInitialized = false;
};

} // namespace battle
