#include "engine/ui/controls/Button.h"

#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/pointer/Press.h"

namespace engine {

REGISTER_COMPONENT(Button)

Ref<Image> Button::GetImage() const {
    return GetComponent<Image>();
}

Ref<Text> Button::Label() const {
    return GetComponentInChildren<Text>(true);
}

void Button::SetMeaning(std::string value) {
    if (value == meaning) return;
    meaning = std::move(value);
    meantSince = Time::Now(Clock::Seen);
}

bool Button::IsMeantBy(const PointerEvent& event) const {
    if (meaning.empty() || !event.tapsGoOnSince) return true;
    return !event.isLeftOver && *event.tapsGoOnSince > meantSince;
}

void Button::OnPointerDown(PointerEvent& event) {
    if (!IsResting() && !IsMeantBy(event)) CoolDown(kBurstSeconds); // or it would end a longer one
    Selectable::OnPointerDown(event);
}

void Button::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    onClick();
    OnAnyClicked(*this);
}

} // namespace engine
