/*
 * Paints a canvas depth first, each object's graphics before its children. State goes down the
 * tree by value, so what one branch inherits or clips does not reach its siblings. PaintTree first
 * folds in the object's own group and control, then either paints directly or goes through
 * PaintMasked, which brackets the children with a clip or a mask on the draw list.
 */
#include "engine/ui/CanvasPainter.h"

#include "engine/input/Screen.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/controls/Selectable.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {

/// Outlines and particles reach this far out of their rectangles, in the canvas's units.
constexpr float kCullingMargin = 120;

Rect Grown(const Rect& rect, float margin) {
    return Rect::FromCorners(rect.Min() - margin, rect.Max() + margin);
}

Rect WorldBounds(const RectTransform& rect) {
    const Mat4& matrix = rect.LocalToWorld();
    const Vec2 half = rect.Size() / 2.0f;
    // Adds up how far both turned half axes reach along x and y. A 100 x 40 rectangle turned by 90
    // degrees reaches 20 across and 50 up.
    const Vec2 reach = glm::abs(Vec2(matrix[0]) * half.x) + glm::abs(Vec2(matrix[1]) * half.y);
    const Vec2 center = rect.WorldCenter();
    return Rect::FromCorners(center - reach, center + reach);
}

Mat4 ScalingAbout(Vec3 center, float scale) {
    // The centre stays in place: at scale 0.9, a point 10 units away from it ends up 9 away.
    return glm::translate(glm::scale(glm::translate(Mat4(1), center), Vec3(scale)), -center);
}

} // namespace

void CanvasPainter::Paint(const Canvas& canvas) {
    State state;
    // Starts from the parent, because PaintTree applies the canvas's own group and would otherwise
    // count it twice.
    state.effect = CanvasGroup::EffectOn(canvas.Owner()->Parent());
    if (canvas.Mode() == CanvasMode::Screen) {
        // The margin is in canvas units and the rectangle in pixels, hence the scale. In the world
        // `visible` stays unset, which turns culling off.
        state.visible = Grown(Rect::FromCorners(Vec2(0), Screen::Size()), kCullingMargin * Canvas::ScreenScale());
    }
    PaintTree(canvas.GetRectTransform(), state);
    list.SetGrey(0);
}

void CanvasPainter::Inherit(const RectTransform& rect, State& state) {
    const UiParts& parts = rect.Parts();
    if (const CanvasGroup* group = IfEnabled(parts.group)) state.effect = group->Applied(state.effect);
    const Selectable* control = IfEnabled(parts.selectable);
    if (!control) return;
    if (control->IsDrawnGrey()) state.effect.grey = 1;
    const float scale = control->DrawnScale();
    // The outer shrinking stands on the left and so acts last, which lets a pressed control inside
    // another shrink about its own centre and then move with the outer one.
    if (scale != 1) state.press = state.press.value_or(Mat4(1)) * ScalingAbout(rect.WorldCenter(), scale);
}

void CanvasPainter::PaintTree(const RectTransform& rect, State state) {
    Inherit(rect, state);
    if (state.effect.alpha <= 0) return;
    if (const Mask* mask = IfEnabled(rect.Parts().mask)) return PaintMasked(rect, *mask, state);
    PaintGraphics(rect, state);
    PaintChildren(rect, state);
}

void CanvasPainter::PaintMasked(const RectTransform& rect, const Mask& mask, State state) {
    if (state.visible) {
        const Rect bounds = Grown(WorldBounds(rect), kCullingMargin * Canvas::ScreenScale());
        if (!bounds.Overlaps(*state.visible)) return;
        // Narrowing the visible part lets everything below be culled against the mask as well as
        // the screen.
        state.visible = state.visible->Intersection(bounds);
    }
    if (mask.ShowsGraphic()) PaintGraphics(rect, state);
    if (mask.IsByGraphic()) {
        list.BeginMask();
        // The shape is drawn with a neutral effect, so that fading or greying the object does not
        // weaken its mask.
        PaintGraphics(rect, {{}, state.press, state.visible});
        list.EndMask();
        PaintChildren(rect, state);
        list.PopMask();
        return;
    }
    // The clip rectangle is in the object's own space, so the transform has to be set before it is
    // pushed.
    UseSpaceOf(rect, state);
    list.PushClip(rect.GetRect());
    PaintChildren(rect, state);
    list.PopClip();
}

void CanvasPainter::UseSpaceOf(const RectTransform& rect, const State& state) {
    list.SetTransform(state.press ? *state.press * rect.LocalToWorld() : rect.LocalToWorld());
}

void CanvasPainter::PaintGraphics(const RectTransform& rect, const State& state) {
    for (const Ref<Graphic>& graphic : rect.Parts().graphics) {
        if (!IfEnabled(graphic) || graphic->IsBlank()) continue;
        // All graphics of an object share its rectangle, so one that is out of view settles it for
        // the rest. The children are still visited.
        if (state.visible && !Grown(WorldBounds(rect), 1).Overlaps(*state.visible)) return;
        UseSpaceOf(rect, state);
        list.SetGrey(std::max(state.effect.grey, graphic->Grey()));
        RunGuarded(graphic, [&] { graphic->Paint(list, state.effect.alpha); });
    }
}

void CanvasPainter::PaintChildren(const RectTransform& rect, const State& state) {
    for (SceneObject* object : rect.Owner()->ChildList()) {
        if (const RectTransform* child = Canvas::AsMember(*object)) PaintTree(*child, state);
    }
}

} // namespace engine
