#include "menu/cards/cardinfo/PageScroller.h"

#include "engine/ui/Image.h"
#include "engine/ui/controls/ScrollView.h"

namespace menu {

REGISTER_COMPONENT(PageScroller)

namespace {

constexpr float ScrollSnapDuration = 0.28f;
constexpr float kIdleDotScale = 0.7f;

} // namespace

void PageScroller::OnCreated() {
    scrollRect->onValueChanged.Subscribe(this, &PageScroller::UpdateDots);
}

void PageScroller::ResetScrollToInitialPage() {
    scrollSnapTween.Stop();
    scrollRect->StopMovement();
    scrollRect->SetHorizontalNormalizedPosition(0);
    UpdateDots();
}

int PageScroller::NearestPage() const {
    const float position = Clamp01(scrollRect->HorizontalNormalizedPosition()) * static_cast<float>(LastPage());
    // Halfway between two pages, the earlier one wins.
    return static_cast<int>(std::ceil(position - 0.5f));
}

void PageScroller::SnapToNearestPage() {
    if (LastPage() < 1) return;
    scrollRect->StopMovement();
    const float target = static_cast<float>(NearestPage()) / static_cast<float>(LastPage());
    scrollSnapTween = TweenUtils::DOHorizontalNormalizedPos(scrollRect, target, ScrollSnapDuration,
                                                            {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

void PageScroller::UpdateDots() {
    const int shown = NearestPage();
    for (int page = 0; page <= LastPage(); ++page) {
        dots[page]->SetColor(page == shown ? selectedDotColor : defaultDotColor);
        dots[page]->GetTransform()->SetLocalScale(Vec3(page == shown ? 1 : kIdleDotScale));
    }
}

} // namespace menu
