#include "foundation/ui/widgets/SmartScrollInputRouter.h"

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/pointer/PointerRouter.h"

namespace foundation {

REGISTER_COMPONENT(SmartScrollInputRouter)

void SmartScrollInputRouter::OnFrame() {
    if (!autoDetectPage || !horizontalScroll || totalPages <= 1) return;
    const float page = horizontalScroll->HorizontalNormalizedPosition() * static_cast<float>(totalPages - 1);
    activePage = ClampToViews(RoundToInt(page));
}

void SmartScrollInputRouter::OnPointerDown(PointerEvent& event) {
    activeScroll = {};
    pressedUIElement = event.pressedObject;
}

void SmartScrollInputRouter::OnDrag(PointerEvent& event) {
    if (!activeScroll) BeginRouting(event);
    if (activeScroll) activeScroll->OnDrag(event);
}

int SmartScrollInputRouter::ClampToViews(int page) const {
    return std::max(0, std::min(page, static_cast<int>(verticalScrolls.size()) - 1));
}

Ref<ScrollView> SmartScrollInputRouter::GetActiveVertical() const {
    return verticalScrolls.empty() ? Ref<ScrollView>() : verticalScrolls[ClampToViews(activePage)];
}

void SmartScrollInputRouter::BeginRouting(PointerEvent& event) {
    if (Distance(event.position, event.pressPosition) < dragActivationThreshold) return;
    const Vec2 moved = glm::abs(event.position - event.pressPosition);
    const Ref<ScrollView> scroll = moved.x > moved.y ? Ref<ScrollView>(horizontalScroll) : GetActiveVertical();
    if (!scroll) return;

    event.eligibleForClick = false; // a button under the finger must not fire
    PointerRouter::Send(pressedUIElement, &IPointerUpHandler::OnPointerUp, event);
    activeScroll = scroll;
    activeScroll->OnBeginDrag(event);
}

void SmartScrollInputRouter::EndRouting(PointerEvent& event) {
    if (const Ref<ScrollView> scroll = std::exchange(activeScroll, {})) scroll->OnEndDrag(event);
    pressedUIElement = {};
}

} // namespace foundation
