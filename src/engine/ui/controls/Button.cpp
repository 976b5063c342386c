#include "engine/ui/controls/Button.h"

#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER_COMPONENT(Button)

namespace {
constexpr double kRestSeconds = 0.5;
}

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
    Rest(kRestSeconds);
}

void Button::OnPointerDown(PointerEvent& event) {
    const bool tapsGoOn = awaitsPause && IsResting();
    awaitsPause = tapsGoOn || (event.isLeftOver && !meaning.empty());
    if (awaitsPause) Rest(kRestSeconds);
    Selectable::OnPointerDown(event);
}

void Button::OnPointerUp(PointerEvent& event) {
    // The pause is what follows, however long the finger stayed.
    if (awaitsPause) Rest(kRestSeconds);
    Selectable::OnPointerUp(event);
}

void Button::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    onClick();
    OnAnyClicked(*this);
}

} // namespace engine
