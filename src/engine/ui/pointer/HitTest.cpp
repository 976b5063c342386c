#include "engine/ui/pointer/HitTest.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointer/PointerRouter.h"

#include <algorithm>
#include <ranges>

namespace engine {
namespace {

bool TakesTouches(const UiParts& parts) {
    const auto isTarget = [](const Ref<Graphic>& graphic) {
        return IfEnabled(graphic) && graphic->IsRaycastTarget() && !graphic->IsBlank();
    };
    return IfEnabled(parts.selectable) || IfEnabled(parts.scrollView) || std::ranges::any_of(parts.graphics, isTarget);
}

bool Covers(const RectTransform& rect, const UiParts& parts, Vec2 point) {
    const Selectable* control = IfEnabled(parts.selectable);
    const float padding = control ? control->TouchPadding() : 0;
    const Rect area = Rect::FromCorners(rect.GetRect().Min() - padding, rect.GetRect().Max() + padding);
    return area.Contains(rect.ScreenToLocal(point));
}

bool PassesFilters(Ref<SceneObject> object, const Canvas& canvas, Vec2 point) {
    for (; object != canvas.Owner()->Parent(); object = object->Parent()) {
        for (const Ref<IRaycastFilter>& filter : PointerRouter::HandlersOn<IRaycastFilter>(object)) {
            bool valid = true;
            RunGuarded(object, [&] { valid = filter->IsRaycastLocationValid(point); });
            if (!valid) return false;
        }
    }
    return true;
}

bool IsHit(const RectTransform& rect, const UiParts& parts, const Canvas& canvas, Vec2 point) {
    return TakesTouches(parts) && Covers(rect, parts, point) && CanvasGroup::EffectOn(rect.Owner()).blocksRaycasts &&
           PassesFilters(rect.Owner(), canvas, point);
}

/// What is painted last comes first. Gives false once there are enough hits.
bool Collect(const RectTransform& rect, const Canvas& canvas, Vec2 point, size_t wanted,
             std::vector<Ref<SceneObject>>& hits) {
    const UiParts& parts = rect.Parts();
    if (parts.canvas && !parts.canvas->ReceivesTouches()) return true;
    if (IfEnabled(parts.mask) && !rect.ContainsScreenPoint(point)) return true;
    for (SceneObject* child : std::views::reverse(rect.Owner()->ChildList())) {
        const RectTransform* member = Canvas::AsMember(*child);
        if (member && !Collect(*member, canvas, point, wanted, hits)) return false;
    }
    if (IsHit(rect, parts, canvas, point)) hits.push_back(rect.Owner());
    return hits.size() < wanted;
}

} // namespace

std::vector<Ref<SceneObject>> HitTest(Vec2 screenPoint, size_t wanted) {
    std::vector<Ref<SceneObject>> hits;
    for (const CanvasMode mode : {CanvasMode::Screen, CanvasMode::World}) {
        const std::vector<Ref<Canvas>> canvases = Canvas::Sorted(mode);
        for (const Ref<Canvas>& canvas : std::views::reverse(canvases)) {
            if (!Collect(canvas->GetRectTransform(), *canvas, screenPoint, wanted, hits)) return hits;
        }
    }
    return hits;
}

} // namespace engine
