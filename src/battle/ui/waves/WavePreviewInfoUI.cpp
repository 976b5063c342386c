/*
 * Fills a panel with pooled rows and scales it open and shut. UpdateView takes each row from one
 * of two pools, puts them in order and starts the opening; Hide joins the rows' collapse and the
 * panel's shrinking in one sequence and deactivates the root at its end. The row count drops to
 * zero as soon as hiding starts, while the root is still active, and that stops the turning to the
 * camera. InitView has to come first, since it records the text line's full height, which later
 * calls restore.
 */
#include "battle/ui/waves/WavePreviewInfoUI.h"

#include "battle/ui/popups/PopupPose.h"
#include "battle/ui/waves/WavePreviewRowView.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
/// From the panel's foot to the lower edge of what a finger can press of the call.
constexpr float kCallDepth = 1.15f;
} // namespace

REGISTER_COMPONENT(WavePreviewInfoUI)

void WavePreviewInfoUI::InitView() {
    // Read before HideImmediate, which writes this height back to the line. The other way round,
    // the line would be set to 0 and that 0 recorded.
    earlyCallTextHeight = earlyCallTextRect->Size().y;
    HideImmediate();
}

bool WavePreviewInfoUI::HasRequiredReferences() const {
    return normalEnemyRowTemplate && bossEnemyRowTemplate;
}

bool WavePreviewInfoUI::HasRoom() const {
    const Ref<RectTransform> body = RectTransform::Of(rowParent);
    // Rows may have come or gone since the last layout pass, so the body is laid out before it is
    // measured.
    Layout::RebuildNow(body);
    return HasRoomInView(GetTransform()->Position(), *body, {visibleScale, kCallDepth});
}

bool WavePreviewInfoUI::ContainsTransform(Ref<Transform> transform) const {
    return transform && transform->Owner()->IsInside(root);
}

void WavePreviewInfoUI::UpdateView(std::span<const WavePreviewRowData> rows, bool showEarlyCallText) {
    scaleTween.Stop();
    // Frees every row for TakeRow, which hands out only rows that are not visible.
    HideRows();
    for (const WavePreviewRowData& row : rows) {
        const Ref<WavePreviewRowView> view = TakeRow(row.IsBoss());
        view->UpdateView(row);
        // A pooled row keeps its old place among its siblings. Moving each one to the end in turn
        // gives the order of `rows`.
        view->Owner()->SetAsLastSibling();
    }
    activeRowCount = static_cast<int>(rows.size());
    if (rows.empty()) {
        Hide();
        return;
    }
    SetEarlyCallTextVisible(showEarlyCallText);
    root->SetActive(true);
    scaleTween = TweenUtils::DOScaleFrom(root->GetTransform(), Vec3(visibleScale), animationDuration, 0.0f,
                                         {.ease = Ease::OutBack, .useUnscaledTime = true});
}

Ref<WavePreviewRowView> WavePreviewInfoUI::TakeRow(bool isBoss) {
    std::vector<Ref<WavePreviewRowView>>& pool = isBoss ? bossEnemyRows : normalEnemyRows;
    // UpdateView shows a row before it asks for the next, so none is handed out twice in one fill.
    // After a fill of two enemy types, a fill of three reuses both rows and creates one.
    for (const Ref<WavePreviewRowView>& row : pool) {
        if (!row->IsVisible()) return row;
    }
    const Prefab& rowTemplate = isBoss ? bossEnemyRowTemplate : normalEnemyRowTemplate;
    pool.push_back(rowTemplate.Instantiate<WavePreviewRowView>(rowParent));
    pool.back()->InitView();
    return pool.back();
}

void WavePreviewInfoUI::HideRows() {
    for (const Ref<WavePreviewRowView>& row : rowParent->GetComponentsInChildren<WavePreviewRowView>(true))
        row->Hide();
}

void WavePreviewInfoUI::Hide() {
    if (!IsVisible()) {
        HideImmediate();
        return;
    }
    scaleTween.Stop();
    activeRowCount = 0;
    SetEarlyCallTextVisible(false);

    const Sequence hiding = Sequence::Create(this, {.useUnscaledTime = true});
    // All rows start at time 0 and shrink together; the panel's own shrinking is chained behind
    // them. With the default times the root goes inactive after 0.18 + 0.18 = 0.36 seconds.
    for (const Ref<WavePreviewRowView>& row : rowParent->GetComponentsInChildren<WavePreviewRowView>())
        hiding.Insert(0, row->HideAnimated(rowHideAnimationDuration, rowHideAnimationEase));
    hiding.Chain(TweenUtils::DOScale(root->GetTransform(), 0.0f, hideAnimationDuration, {.ease = hideAnimationEase}));
    // Kept as scaleTween, so that an UpdateView during the hiding stops this callback too.
    // Otherwise it would deactivate the panel that has just reopened.
    scaleTween = hiding.ChainCallback([this] { root->SetActive(false); });
}

void WavePreviewInfoUI::HideImmediate() {
    scaleTween.Stop();
    activeRowCount = 0;
    HideRows();
    SetEarlyCallTextVisible(false);
    root->GetTransform()->SetLocalScale(Vec3(0));
    root->SetActive(false);
}

void WavePreviewInfoUI::HideEarlyCallTextAnimated() {
    if (alwaysShowEarlyCallText) {
        SetEarlyCallTextVisible(true);
        return;
    }
    if (!earlyCallTextRect->Owner()->IsActiveSelf()) return;
    earlyCallTextTween.Stop();
    earlyCallTextTween =
        CollapseLine(earlyCallTextRect, earlyCallTextHeight, earlyCallTextHideDuration, earlyCallTextHideEase);
}

void WavePreviewInfoUI::SetEarlyCallTextVisible(bool visible) {
    earlyCallTextTween.Stop();
    // A collapse stopped halfway leaves the line small, so its full size is given back whether it
    // is shown or hidden.
    RestoreLine(earlyCallTextRect, earlyCallTextHeight);
    earlyCallTextRect->SetActive(visible || alwaysShowEarlyCallText);
    earlyCallTextRect->Owner()->SetAsLastSibling();
}

void WavePreviewInfoUI::OnLateFrame() {
    // It closes where it stands, as its rows shrink away.
    if (activeRowCount == 0) return;
    FaceCameraAndStayInView(*root->GetTransform(), *RectTransform::Of(rowParent), {visibleScale, kCallDepth});
}

} // namespace battle
