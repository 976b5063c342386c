#include "app/navigation/PopupBackTint.h"

#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointer/Press.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace app {

REGISTER_COMPONENT(PopupBackTint)

void PopupBackTint::OnBound() {
    popupBackTintAlpha = image->Alpha();
}

Event<>& PopupBackTint::OnClick() {
    return button->onClick;
}

void PopupBackTint::Show() {
    fade.Stop();
    SetActive(true);
    image->SetAlpha(popupBackTintAlpha);
}

void PopupBackTint::FadeOut() {
    if (!IsActive()) return;
    fade.Stop();
    fade = TweenUtils::DOFade(image, 0, UIMotion::DynamicBackgroundFadeDuration(),
                              {.ease = UIMotion::ExitEasing(), .useUnscaledTime = true});
    fade.OnComplete(this, [this] { SetActive(false); });
}

void PopupBackTint::SetInteractive(bool interactive) {
    button->SetInteractable(interactive);
}

void PopupBackTint::Rest() {
    button->Rest(kBurstSeconds);
}

} // namespace app
