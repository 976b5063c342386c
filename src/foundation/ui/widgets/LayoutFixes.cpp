#include "foundation/ui/widgets/LayoutFixes.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace foundation {

REGISTER_COMPONENT(UILayoutFix)
REGISTER_COMPONENT(HorizontalLayoutGroupDelay)
REGISTER_COMPONENT(SafeAreaHandler)

void UILayoutFix::OnFirstFrame() {
    Canvas::ForceUpdateCanvases();
    Layout::RebuildNow(root);
}

void HorizontalLayoutGroupDelay::OnFirstFrame() {
    StartRoutine(Run());
}

Task<> HorizontalLayoutGroupDelay::Run() {
    horizontalLayoutGroup->SetEnabled(false);
    co_await Seconds(1);
    horizontalLayoutGroup->SetEnabled(true);
    co_await Seconds(1);
    horizontalLayoutGroup->GetRectTransform().SetAnchoredPosition({-Canvas::kReferenceWidth / 2, 0});
}

} // namespace foundation
