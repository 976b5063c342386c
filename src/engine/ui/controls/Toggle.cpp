#include "engine/ui/controls/Toggle.h"

#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(Toggle)

void Toggle::SetIsOn(bool value) {
    if (value == isOn) return;
    SetIsOnWithoutNotify(value);
    onValueChanged(value);
}

void Toggle::SetIsOnWithoutNotify(bool value) {
    isOn = value;
    if (onView) onView->SetActive(isOn);
    if (offView) offView->SetActive(!isOn);
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) SetIsOn(!isOn);
}

} // namespace engine
