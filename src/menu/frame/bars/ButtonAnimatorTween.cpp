/*
 * Animates a tab between a collapsed and an expanded look. `Select` collapses its siblings and
 * then expands this one, both through `SetExpanded`, which swaps the sprite at once and starts one
 * batch of tweens. `OnCreated` must run first, because it records the rest positions that the
 * later targets are measured from.
 */
#include "menu/frame/bars/ButtonAnimatorTween.h"

#include "data/AppData.h"
#include "data/design/menus/MenuResources.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LayoutElement.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {

REGISTER_COMPONENT(ButtonAnimatorTween)

void ButtonAnimatorTween::OnCreated() {
    offsetStartPos = offsetTarget->AnchoredPosition();
    transformStartLocalY = RectTransform::Of(Owner())->AnchoredPosition().y;
    // Goes through the ordinary switch and completes it at once, so the button starts in its end
    // state.
    SetExpanded(expandOnStart);
    FinishTweens();
}

void ButtonAnimatorTween::Select() {
    if (isExpanded) return;
    const Ref<SceneObject> bar = layout->Owner()->Parent();
    for (const Ref<ButtonAnimatorTween>& other : bar->GetComponentsInChildren<ButtonAnimatorTween>(true)) {
        if (other->isExpanded) other->SetExpanded(false);
    }
    SetExpanded(true);
}

void ButtonAnimatorTween::SetExpanded(bool expanded) {
    using namespace TweenUtils;
    isExpanded = expanded;
    // The old tweens stop where they are and the new ones leave from there. Targets come from the
    // recorded rest positions, so quick switching adds up no drift: a rest y of 10 is 50 when
    // expanded and 10 again when collapsed.
    for (const Tween& tween : tweens)
        tween.Stop();

    const BottomBackgroundIcon& backgrounds = AppData::Instance()->mainMenuThemeResources->bottomBackgroundIcon;
    targetImage->SetSprite(expanded ? backgrounds.selectedIcon : backgrounds.defaultIcon);
    button->SetInteractable(!expanded);

    const TweenOptions soft{.ease = Ease::OutCubic};
    const auto width = [this] { return layout->PreferredWidth(); };
    const auto setWidth = [this](float value) { layout->SetPreferredWidth(value); };
    const float y = expanded ? transformStartLocalY + buttonOffsetOnExpand : transformStartLocalY;
    tweens = {
        To(this, width, setWidth, expanded ? expandedWidth : collapsedWidth, duration, soft),
        DOScale(visuals, expanded ? popScale : 1, duration, {.ease = expanded ? Ease::OutBack : Ease::Default}),
        DOAnchorPos(offsetTarget, expanded ? offsetStartPos + expandedOffset : offsetStartPos, duration, soft),
        DOAnchorPosY(RectTransform::Of(Owner()), y, duration / 2, {.ease = Ease::Linear}),
        DOFade(textGroup, expanded ? 1 : 0, textFadeDuration,
               {.ease = Ease::OutCubic, .delay = expanded ? textFadeDelay : 0}),
    };
}

void ButtonAnimatorTween::FinishTweens() {
    // `OnDisabled` comes here too, so a button hidden halfway is left in its final look.
    for (const Tween& tween : std::exchange(tweens, {}))
        tween.Complete();
}

} // namespace menu
