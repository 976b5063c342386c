#pragma once

#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class ScrollView;
}

namespace foundation {

/// Spare: the menu's pager is `MainMenuUIMenu`. Lets one swipe either turn a horizontal pager or scroll its present
/// page, by the direction in which it sets out.
class SmartScrollInputRouter : public Component,
                               public IPointerDownHandler,
                               public IPointerUpHandler,
                               public IDragHandler {
public:
    int ActivePage() const { return activePage; }

    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override { EndRouting(event); }
    void OnPointerUp(PointerEvent& event) override { EndRouting(event); }

private:
    int ClampToViews(int page) const;
    Ref<ScrollView> GetActiveVertical() const;
    void BeginRouting(PointerEvent& event);
    void EndRouting(PointerEvent& event);

    OptionalRef<ScrollView> horizontalScroll;
    /// One for each page, in page order.
    std::vector<Ref<ScrollView>> verticalScrolls;
    /// In screen pixels.
    float dragActivationThreshold = 15;
    int totalPages = 3;
    bool autoDetectPage = true;
    FIELDS(horizontalScroll, verticalScrolls, dragActivationThreshold, totalPages, autoDetectPage)

    Ref<ScrollView> activeScroll;
    int activePage = 0;
    Ref<SceneObject> pressedUIElement;
};

} // namespace foundation
