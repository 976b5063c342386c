#include "app/settings/ToggleView.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace app {

REGISTER_COMPONENT(ToggleView)

void ToggleView::OnBound() {
    toggleButton->onClick.Subscribe(this, &ToggleView::OnClick);
}

void ToggleView::UpdateView(bool isOn) {
    _state = isOn;
    if (!enabledPosition) enabledPosition = handleToggle->AnchoredPosition();
    backgroundImage->SetSprite(backgroundToggle.at(_state ? 0 : 1));
    slide.Stop();
    slide = TweenUtils::DOAnchorPos(handleToggle, _state ? *enabledPosition : -*enabledPosition,
                                    UIMotion::MicroDuration(), {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

void ToggleView::OnClick() {
    UpdateView(!_state);
    if (toggleAction) toggleAction(_state);
}

} // namespace app
