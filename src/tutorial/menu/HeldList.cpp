/*
 * Takes a scroll list out of the player's hands and moves it by its normalized position, where 0
 * is the bottom. The constructor stops and disables the list, and the destructor enables it again.
 * The object must outlive its scrolling coroutines, since they read its member between frames.
 */
#include "tutorial/menu/HeldList.h"

#include "engine/core/Waits.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

#include <algorithm>

namespace tutorial {
namespace {
constexpr float kListHeightsPerSecond = 2;
constexpr float kAtBottom = 0.001f;
} // namespace

HeldList::HeldList(Ref<ScrollView> list) : list(list) {
    list->StopMovement();
    list->SetEnabled(false);
}

HeldList::~HeldList() {
    // The list may have been destroyed first.
    if (list) list->SetEnabled(true);
}

Ref<Button> HeldList::Reveal(Ref<Button> button) const {
    // A button outside this list, such as a tab, is handed back untouched, since scrolling could
    // not bring it into view.
    if (!button || !button->IsActive() || !button->Owner()->IsInside(list->Content()->Owner())) return button;
    const Ref<RectTransform> rect = RectTransform::Of(button);
    const auto isInView = [this](Vec3 corner) { return list->Viewport()->ContainsScreenPoint(Vec2(corner)); };
    if (!std::ranges::all_of(rect->WorldCorners(), isInView))
        list->SetVerticalNormalizedPosition(list->PositionThatCenters(rect).y);
    return button;
}

bool HeldList::StepDown() const {
    const float position = list->VerticalNormalizedPosition();
    if (position <= kAtBottom) return false;
    // A share of the whole range, so a list of any length takes half a second: at 60 frames a
    // second, 0.5 becomes about 0.467.
    list->SetVerticalNormalizedPosition(std::max(position - kListHeightsPerSecond * Time::Delta(), 0.0f));
    // A list that is shorter than its view does not move.
    return list->VerticalNormalizedPosition() < position;
}

Task<> HeldList::ScrollToBottom() const {
    while (StepDown())
        co_await NextFrame();
}

Task<> HeldList::SmoothScrollToItem(Ref<Button> item, float duration) const {
    Canvas::ForceUpdateCanvases();
    const float start = list->VerticalNormalizedPosition();
    const float end = list->PositionThatCenters(RectTransform::Of(item)).y;
    for (float elapsed = 0; elapsed < duration; elapsed += Time::Delta()) {
        list->SetVerticalNormalizedPosition(Lerp(start, end, glm::smoothstep(0.0f, duration, elapsed)));
        co_await NextFrame();
    }
    // The loop ends before it draws the last position; this also covers a duration of 0.
    list->SetVerticalNormalizedPosition(end);
}

} // namespace tutorial
