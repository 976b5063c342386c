/*
 * Shows one line of the wave preview and can collapse it to nothing. The two free functions work
 * on any rect whose full height is passed in; the row uses them with the height that InitView
 * measures, so InitView has to run before the row is shown or hidden. SetVisible stops a running
 * collapse and restores the line first, which leaves a pooled row whole for its next use.
 */
#include "battle/ui/waves/WavePreviewRowView.h"

#include "app/text/DynamicTexts.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(WavePreviewRowView)

void RestoreLine(Ref<RectTransform> line, float height) {
    line->SetLocalScale(Vec3(1));
    line->SetSize(kVertical, height);
}

Sequence CollapseLine(Ref<RectTransform> line, float height, float duration, Ease ease) {
    const auto shrink = [line, height](float left) {
        line->SetLocalScale(Vec3(left));
        line->SetSize(kVertical, height * left);
    };
    // Starts from the present scale, so a line that is already at half size shrinks on from there.
    return Sequence::Create(line, {.useUnscaledTime = true})
        .Chain(Tweens::Value(line, line->LocalScale().y, 0.0f, duration, shrink, {ease}))
        .ChainCallback([line, height] {
            // Deactivated before it is restored, so that the line is not seen jumping back to full
            // size.
            line->SetActive(false);
            RestoreLine(line, height);
        });
}

void WavePreviewRowView::InitView() {
    rowRect = RectTransform::Of(Owner());
    originalHeight = rowRect->Size().y;
    Hide();
}

void WavePreviewRowView::UpdateView(const WavePreviewRowData& row) {
    classIcon->SetSprite(row.ClassIcon);
    enemyTypeText->SetText(LocalizeOrKey(row.NameKey));
    enemyCountText->SetText("X" + std::to_string(row.Count));
    SetVisible(true);
}

void WavePreviewRowView::Hide() {
    SetVisible(false);
}

Sequence WavePreviewRowView::HideAnimated(float duration, Ease ease) {
    hideTween.Stop();
    hideTween = CollapseLine(rowRect, originalHeight, duration, ease);
    return hideTween;
}

void WavePreviewRowView::SetVisible(bool visible) {
    hideTween.Stop();
    RestoreLine(rowRect, originalHeight);
    SetActive(visible);
}

} // namespace battle
