#include "engine/ui/layout/Layout.h"

#include "engine/core/RunState.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {
namespace {

/// Each pass settles one level of layouts that sit loosely inside others; this only stops one that never settles.
constexpr int kMostPasses = 32;

RunState<std::vector<Ref<RectTransform>>> marked;

std::optional<float> SizeByAspect(const RectTransform& rect, Axis axis) {
    const AspectRatioFitter* fitter = IfEnabled(rect.Parts().aspectFitter);
    return fitter ? fitter->SizeAlong(axis) : std::nullopt;
}

bool HasFitter(const RectTransform& rect, Axis axis) {
    const ContentSizeFitter* fitter = IfEnabled(rect.Parts().sizeFitter);
    return fitter && fitter->Fits(axis);
}

bool SizesItself(const RectTransform& rect, Axis axis) {
    return HasFitter(rect, axis) || SizeByAspect(rect, axis) || (!rect.OwnSize(axis) && !rect.IsStretched(axis));
}

SizeRequest MeasureContent(const RectTransform& rect, Axis axis) {
    if (const LayoutGroup* group = IfEnabled(rect.Parts().layout)) return group->Measure(axis);
    SizeRequest request;
    for (const Ref<Graphic>& graphic : rect.Parts().graphics) {
        if (IfEnabled(graphic)) request.preferred = std::max(request.preferred, graphic->PreferredSize(axis));
    }
    return request;
}

void ArrangeDownwards(const RectTransform& rect, Axis axis) {
    LayoutGroup* group = IfEnabled(rect.Parts().layout);
    if (!group) return;
    group->Arrange(axis);
    for (const RectTransform* child : group->ArrangedChildren())
        ArrangeDownwards(*child, axis);
}

void Rebuild(RectTransform& rect) {
    for (const Axis axis : kAxes) {
        if (SizesItself(rect, axis)) rect.DriveSize(axis, Layout::Measure(rect, axis).preferred);
        ArrangeDownwards(rect, axis);
    }
}

} // namespace

bool Layout::IsArrangedByParent(const RectTransform& rect) {
    const Ref<RectTransform> parent = rect.ParentRect();
    if (!parent || rect.IgnoresLayout() || !IfEnabled(parent->Parts().layout)) return false;
    const LayoutElement* element = IfEnabled(rect.Parts().layoutElement);
    return !element || !element->IgnoreLayout();
}

void Layout::MarkForRebuild(Ref<RectTransform> rect) {
    if (!rect || !rect->IsActive()) return;
    while (IsArrangedByParent(*rect))
        rect = rect->ParentRect();
    if (rect->layoutQueued) return;
    if (!rect->Parts().layout && !SizesItself(*rect, kHorizontal) && !SizesItself(*rect, kVertical)) return;
    rect->layoutQueued = true;
    marked->push_back(rect);
}

void Layout::RebuildNow(Ref<RectTransform> rect) {
    MarkForRebuild(rect);
    RebuildMarked();
}

void Layout::RebuildMarked() {
    for (int pass = 0; pass < kMostPasses && !marked->empty(); ++pass) {
        for (const Ref<RectTransform>& rect : std::exchange(*marked, {})) {
            if (!rect) continue;
            rect->layoutQueued = false;
            if (IsArrangedByParent(*rect)) {
                MarkForRebuild(rect);
            } else {
                RunGuarded(rect, [&] { Rebuild(*rect); });
            }
        }
    }
}

SizeRequest Layout::Measure(const RectTransform& rect, Axis axis) {
    std::optional<float> fixed = SizeByAspect(rect, axis);
    if (!fixed && !HasFitter(rect, axis)) fixed = rect.OwnSize(axis);
    SizeRequest request = fixed ? SizeRequest{*fixed, *fixed, 0, true} : MeasureContent(rect, axis);
    if (const LayoutElement* element = IfEnabled(rect.Parts().layoutElement)) element->Override(request, axis);
    return request;
}

} // namespace engine
