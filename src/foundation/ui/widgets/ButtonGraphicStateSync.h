#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Graphic;
} // namespace engine

namespace foundation {

/// Spare: tints further graphics as a button is enabled and disabled, also by the groups above it.
class ButtonGraphicStateSync : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { ApplyState(true); }
    void OnLateFrame() override { ApplyState(false); }

private:
    void ApplyState(bool instant);
    void Tint(const Color& tint, bool instant);

    /// The one on its own object unless set.
    OptionalRef<Button> button;
    std::vector<Ref<Graphic>> additionalTargetGraphics;
    Color normalColor = Color::White();
    Color disabledColor{0.78f, 0.78f, 0.78f, 0.5f};
    float colorMultiplier = 1;
    float fadeDuration = 0.1f;
    FIELDS(button, additionalTargetGraphics, normalColor, disabledColor, colorMultiplier, fadeDuration)

    std::optional<bool> _wasInteractable;
    std::vector<Tween> fades;
};

} // namespace foundation
