#include "battle/ui/results/FinishReportTabView.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

REGISTER_COMPONENT(FinishReportTabView)

void FinishReportTabView::InitView() {
    if (!std::exchange(isInitialized, true)) {
        rewardsButton->onClick.Subscribe(this, [this] { ShowRewardsTab(); });
        damageStatsButton->onClick.Subscribe(this, [this] { ShowDamageStatsTab(); });
    }
    ShowRewardsTab(true);
}

void FinishReportTabView::ShowTab(Tab tab, bool instant) {
    Tweens::StopAll(this);
    SetChosen(rewardsButton, resourcesPanel, tab == Tab::Rewards, instant);
    SetChosen(damageStatsButton, damageStatsPanel, tab == Tab::DamageStats, instant);
}

void FinishReportTabView::SetChosen(Ref<Button> button, Ref<CanvasGroup> panel, bool chosen, bool instant) {
    panel->SetInteractable(chosen);
    panel->SetBlocksRaycasts(chosen);
    if (const Sprite& sprite = chosen ? activeButtonSprite : inactiveButtonSprite)
        button->GetImage()->SetSprite(sprite);

    const Ref<RectTransform> rect = RectTransform::Of(button);
    const auto setAlpha = [panel](float alpha) { panel->SetAlpha(alpha); };
    const auto setTop = [rect](float top) { rect->SetOffsetMax({rect->OffsetMax().x, -top}); };
    const float alpha = chosen ? 1 : 0;
    const float top = chosen ? activeButtonTop : inactiveButtonTop;
    if (instant) {
        setAlpha(alpha);
        setTop(top);
        return;
    }
    const TweenSettings settings{useUIMotionConfig ? UIMotion::SoftEasing() : Easing(Ease::OutCubic), 0, true};
    const float fadeTime = useUIMotionConfig ? UIMotion::FillDuration() : fadeDuration;
    const float moveTime = useUIMotionConfig ? UIMotion::MicroDuration() : tabOffsetDuration;
    Tweens::Value(this, panel->Alpha(), alpha, fadeTime, setAlpha, settings);
    Tweens::Value(this, -rect->OffsetMax().y, top, moveTime, setTop, settings);
}

} // namespace battle
