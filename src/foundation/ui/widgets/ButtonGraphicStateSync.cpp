/*
 * Tints extra graphics to match whether a button can be used, at once or by fading. ApplyState
 * does nothing until that state differs from the last one seen, so a change of colour settings
 * alone does not show.
 */
#include "foundation/ui/widgets/ButtonGraphicStateSync.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace foundation {

REGISTER_COMPONENT(ButtonGraphicStateSync)

void ButtonGraphicStateSync::OnCreated() {
    if (!button) button = GetComponent<Button>();
}

void ButtonGraphicStateSync::ApplyState(bool instant) {
    if (!button) return;
    const bool interactable = button->IsInteractable();
    if (std::exchange(_wasInteractable, interactable) == interactable) return;
    Tint((interactable ? normalColor : disabledColor) * colorMultiplier, instant);
}

void ButtonGraphicStateSync::Tint(const Color& tint, bool instant) {
    // Fades from the previous change must stop first, or they would go on writing the old tint to
    // the same graphics.
    for (const Tween& fade : std::exchange(fades, {}))
        fade.Stop();
    for (const Ref<Graphic>& graphic : additionalTargetGraphics) {
        if (!graphic || graphic == button->GetImage()) continue;
        if (instant) {
            graphic->SetTint(tint);
        } else {
            fades.push_back(Tweens::Property(graphic, &Graphic::Tint, &Graphic::SetTint, tint, fadeDuration,
                                             {.ease = Ease::Linear, .useUnscaledTime = true}));
        }
    }
}

} // namespace foundation
