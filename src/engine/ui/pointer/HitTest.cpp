#include "engine/ui/pointer/HitTest.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointer/PointerRouter.h"

#include <algorithm>

namespace engine {
namespace {

bool TakesTouches(const UiParts& parts) {
    const auto isTarget = [](const Ref<Graphic>& graphic) {
        return IfEnabled(graphic) && graphic->IsRaycastTarget() && !graphic->IsBlank();
    };
    return IfEnabled(parts.selectable) || IfEnabled(parts.scrollView) || std::ranges::any_of(parts.graphics, isTarget);
}

bool Covers(const RectTransform& rect, Vec2 point) {
    const Selectable* control = IfEnabled(rect.Parts().selectable);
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

void Collect(const RectTransform& rect, const Canvas& canvas, Vec2 point, std::vector<Ref<SceneObject>>& hits) {
    const UiParts& parts = rect.Parts();
    if (parts.canvas && !parts.canvas->ReceivesTouches()) return;
    if (IfEnabled(parts.mask) && !rect.ContainsScreenPoint(point)) return;
    const Ref<SceneObject> object = rect.Owner();
    if (TakesTouches(parts) && Covers(rect, point) && CanvasGroup::EffectOn(object).blocksRaycasts &&
        PassesFilters(object, canvas, point)) {
        hits.push_back(object);
    }
    for (SceneObject* child : object->ChildList()) {
        if (const RectTransform* member = Canvas::AsMember(*child)) Collect(*member, canvas, point, hits);
    }
}

} // namespace

std::vector<Ref<SceneObject>> HitTest(Vec2 screenPoint) {
    std::vector<Ref<SceneObject>> hits;
    for (const CanvasMode mode : {CanvasMode::World, CanvasMode::Screen}) {
        for (const Ref<Canvas>& canvas : Canvas::Sorted(mode))
            Collect(canvas->GetRectTransform(), *canvas, screenPoint, hits);
    }
    std::ranges::reverse(hits);
    return hits;
}

} // namespace engine
