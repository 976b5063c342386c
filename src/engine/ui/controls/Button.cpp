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

void Button::OnEnabled() {
    firstFrameShown = Time::Frame();
}

void Button::SetMeaning(std::string value) {
    const bool isSeen = IsActiveAndEnabled() && Time::Frame() > firstFrameShown;
    const std::string before = std::exchange(meaning, std::move(value));
    if (!isSeen || before.empty() || before == meaning) return;
    awaitsPause = true;
    Rest(kBurstSeconds);
}

void Button::OnPointerDown(PointerEvent& event) {
    const bool tapsGoOn = awaitsPause && IsResting();
    awaitsPause = tapsGoOn || (event.isLeftOver && !meaning.empty());
    if (awaitsPause) Rest(kBurstSeconds);
    Selectable::OnPointerDown(event);
}

void Button::OnPointerUp(PointerEvent& event) {
    // The pause is what follows, however long the finger stayed.
    if (awaitsPause) Rest(kBurstSeconds);
    Selectable::OnPointerUp(event);
}

void Button::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    onClick();
    OnAnyClicked(*this);
}

} // namespace engine
