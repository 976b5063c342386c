#include "engine/ui/controls/Button.h"

#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER_COMPONENT(Button)

namespace {
/// What has stood under the taps for so long has been read.
constexpr double kReadSeconds = 2;
} // namespace

Ref<Image> Button::GetImage() const {
    return GetComponent<Image>();
}

Ref<Text> Button::Label() const {
    return GetComponentInChildren<Text>(true);
}

void Button::OnEnabled() {
    shownSince = Time::Now(Clock::Seen);
}

void Button::SetMeaning(std::string value) {
    if (value == meaning) return;
    meaning = std::move(value);
    meantSince = Time::Now(Clock::Seen);
}

bool Button::IsMeantBy(const PointerEvent& event) const {
    if (meaning.empty() || !event.tapsGoOnSince) return true;
    const bool hasComeUp = *event.tapsGoOnSince <= shownSince;
    if (hasComeUp && Time::Now(Clock::Seen) > shownSince + kReadSeconds) return true;
    return !event.isLeftOver && *event.tapsGoOnSince > meantSince;
}

void Button::OnPointerDown(PointerEvent& event) {
    if (!IsMeantBy(event)) event.eligibleForClick = false;
    Selectable::OnPointerDown(event);
}

void Button::OnPointerClick(PointerEvent&) {
    if (!IsInteractable()) return;
    onClick();
    OnAnyClicked(*this);
}

} // namespace engine
