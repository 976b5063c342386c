#include "engine/ui/controls/Button.h"

#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER_COMPONENT(Button)

Ref<Image> Button::GetImage() const {
    return GetComponent<Image>();
}

Ref<Text> Button::Label() const {
    return GetComponentInChildren<Text>(true);
}

void Button::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    onClick();
    OnAnyClicked(*this);
}

} // namespace engine
