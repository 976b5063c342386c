#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace tutorial {

/// Spare: an overlay that stays over a button, and passes one click on to it at normal game speed.
class FakeButton : public Component, public IPointerClickHandler {
public:
    void SetTarget(Ref<RectTransform> target);

    void OnFrame() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Button> targetButton;
    Ref<RectTransform> targetBtnTransform;
};

} // namespace tutorial
