#pragma once

#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"
#include "foundation/tween/TweenUtils.h"

namespace engine {
class Image;
class ScrollView;
} // namespace engine

namespace menu {

/// Makes the sideways scroll view on its object rest on one of its equal pages, and lights that page's dot.
class PageScroller : public Component, public IDragHandler {
public:
    void ResetScrollToInitialPage();

    void OnCreated() override;
    void OnBeginDrag(PointerEvent&) override { scrollSnapTween.Stop(); }
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override { SnapToNearestPage(); }

private:
    int LastPage() const { return static_cast<int>(dots.size()) - 1; }
    int NearestPage() const;
    void SnapToNearestPage();
    void UpdateDots();

    Ref<ScrollView> scrollRect;
    /// One for each page.
    std::vector<Ref<Image>> dots;
    Color defaultDotColor;
    Color selectedDotColor;
    FIELDS(scrollRect, dots, defaultDotColor, selectedDotColor)

    Tween scrollSnapTween;
};

} // namespace menu
