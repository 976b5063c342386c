/*
 * Keeps a rectangle in step with its parent's. Setters store anchors, pivot, anchored position or
 * size delta and then run UpdateRect, which derives the local position and the rect and goes down
 * to the children only if the rect or the mirroring changed. A new size also queues a layout,
 * unless a layout set it. Moving the transform directly works the other way round: the anchored
 * position is derived from the local one.
 */
#include "engine/ui/RectTransform.h"

#include "engine/core/Localization.h"
#include "engine/render/Camera.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

REGISTER_COMPONENT(RectTransform)

namespace {

template <class Project>
Rect BoxAround(const std::array<Vec3, 4>& corners, Project project) {
    Vec2 min = project(corners[0]);
    Vec2 max = min;
    for (const Vec3& corner : corners) {
        const Vec2 point = project(corner);
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return Rect::FromCorners(min, max);
}

/// The camera that a rectangle is seen through; empty on the screen.
Ref<Camera> CameraOf(const RectTransform& rect) {
    const Ref<Canvas> canvas = rect.RootCanvas();
    return canvas && canvas->Mode() == CanvasMode::World ? Camera::Main() : Ref<Camera>();
}

Vec2 ToScreen(Ref<Camera> camera, Vec3 world) {
    return camera ? Vec2(camera->WorldToScreenPoint(world)) : Vec2(world);
}

} // namespace

Ref<RectTransform> RectTransform::Of(Ref<SceneNode> node) {
    return node ? node->GetTransform().As<RectTransform>() : Ref<RectTransform>();
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    anchorMin = min;
    anchorMax = max;
    UpdateRect();
}

void RectTransform::SetPivot(Vec2 value) {
    pivot = value;
    UpdateRect();
}

void RectTransform::SetAnchoredPosition(Vec2 value) {
    anchoredPosition = value;
    UpdateRect();
}

// Records a size as asked for, which DriveSize does not. On a stretched axis the delta is relative
// to the parent, so ownSize stays as it was. Callers must run UpdateRect afterwards.
void RectTransform::SetOwnSize(Axis axis, float delta) {
    sizeDelta[axis] = delta;
    if (!IsStretched(axis)) ownSize[axis] = delta;
}

void RectTransform::SetSizeDelta(Vec2 value) {
    // An axis that is handed back unchanged goes on following its content.
    for (const Axis axis : kAxes) {
        if (value[axis] != sizeDelta[axis]) SetOwnSize(axis, value[axis]);
    }
    UpdateRect();
}

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    // Stored first, because SetSizeDelta ends by updating the rectangle. Offsets of 10 and -30
    // between stretched anchors give a delta of -40 and, with pivot 0.5, a position of -10.
    anchoredPosition = min + (max - min) * pivot;
    SetSizeDelta(max - min);
}

void RectTransform::SetSize(Vec2 value) {
    for (const Axis axis : kAxes)
        SetSize(axis, value[axis]);
}

void RectTransform::SetSize(Axis axis, float value) {
    // Anchors at 0 and 1 in a parent 400 wide already span 400, so a size of 300 becomes a delta
    // of -100.
    SetOwnSize(axis, value - (anchorMax - anchorMin)[axis] * ParentSize()[axis]);
    UpdateRect();
}

void RectTransform::FillParent() {
    SetAnchors(Vec2(0), Vec2(1));
    SetOffsets(Vec2(0), Vec2(0));
}

void RectTransform::DriveSize(Axis axis, float length) {
    sizeDelta[axis] = length - (anchorMax - anchorMin)[axis] * ParentSize()[axis];
    // Keeps UpdateRect from queueing another layout for a size that a layout has just set. The
    // flag covers this rectangle alone; children that are resized by it still queue theirs.
    beingDriven = true;
    UpdateRect();
    beingDriven = false;
}

void RectTransform::DriveSpan(Axis axis, float start, float length) {
    // Both anchors go to the parent's left or top edge, so the length is the whole delta. Since y
    // points up, a vertical start of 10 and length of 40 with pivot 0.5 give 20 - 10 - 40 = -30,
    // the middle of a span from 10 to 50 below the top.
    anchorMin[axis] = anchorMax[axis] = axis == kHorizontal ? 0.0f : 1.0f;
    anchoredPosition[axis] = length * pivot[axis] + (axis == kHorizontal ? start : -start - length);
    DriveSize(axis, length);
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const Vec2 min = rect.Min();
    const Vec2 max = rect.Max();
    return {TransformPoint({min, 0}), TransformPoint({min.x, max.y, 0}), TransformPoint({max, 0}),
            TransformPoint({max.x, min.y, 0})};
}

Rect RectTransform::BoundsIn(Ref<Transform> space) const {
    return BoxAround(WorldCorners(), [&](Vec3 corner) { return Vec2(space->InverseTransformPoint(corner)); });
}

Rect RectTransform::ScreenRect() const {
    const Ref<Camera> camera = CameraOf(*this);
    return BoxAround(WorldCorners(), [&](Vec3 corner) { return ToScreen(camera, corner); });
}

Vec2 RectTransform::LocalToScreen(Vec2 localPoint) const {
    return ToScreen(CameraOf(*this), TransformPoint({localPoint, 0}));
}

Vec2 RectTransform::ScreenToLocal(Vec2 screenPoint) const {
    const Ref<Camera> camera = CameraOf(*this);
    const Ray ray = camera ? camera->ScreenPointToRay(screenPoint) : Ray{Vec3(screenPoint, 0)};
    const float approach = glm::dot(ray.direction, Forward());
    // A ray along the rectangle's plane never meets it, and the division below would fail. The
    // huge point falls outside ordinary rectangles, so ContainsScreenPoint says no.
    if (Approximately(approach, 0)) return Vec2(std::numeric_limits<float>::max());
    return InverseTransformPoint(ray.PointAt(glm::dot(Position() - ray.origin, Forward()) / approach));
}

Ref<Canvas> RectTransform::RootCanvas() const {
    Ref<Canvas> root;
    // Goes on past the first canvas it meets, so the outermost one wins. The result is empty if
    // there is none.
    for (const RectTransform* at = this; at; at = at->ParentRect().Get()) {
        if (at->Parts().canvas) root = at->Parts().canvas;
    }
    return root;
}

const UiParts& RectTransform::Parts() const {
    const auto& components = Owner()->ComponentList();
    const Life last = components.empty() ? Life{} : components.back()->GetLife();
    // The count and the last component's life stand for the whole list, so an added component is
    // noticed here without a notification. A later call may refill the struct that was returned.
    if (components.size() == partsComponentCount && last == partsLastComponent) return parts;
    partsComponentCount = components.size();
    partsLastComponent = last;
    parts = {GetComponents<Graphic>(),          GetComponent<Canvas>(),
             GetComponent<CanvasGroup>(),       GetComponent<Mask>(),
             GetComponent<Selectable>(),        GetComponent<LayoutGroup>(),
             GetComponent<LayoutElement>(),     GetComponent<ContentSizeFitter>(),
             GetComponent<AspectRatioFitter>(), GetComponent<ScrollView>()};
    return parts;
}

Vec2 RectTransform::ParentSize() const {
    const Ref<RectTransform> outer = ParentRect();
    return outer ? outer->Size() : Vec2(0);
}

Vec2 RectTransform::AnchorPoint() const {
    return glm::mix(anchorMin, anchorMax, pivot) * ParentSize();
}

Vec2 RectTransform::ToParentSpace(Vec2 fromCorner) const {
    const Ref<RectTransform> outer = ParentRect();
    if (!outer) return fromCorner;
    // In a mirrored parent 200 wide whose rect starts at -100, a distance of 30 becomes 170 and
    // then a local x of 70, which is 30 from the right edge.
    if (outer->mirrored) fromCorner.x = outer->rect.width - fromCorner.x;
    return outer->rect.Min() + fromCorner;
}

Vec2 RectTransform::FromParentSpace(Vec2 local) const {
    const Ref<RectTransform> outer = ParentRect();
    if (!outer) return local;
    Vec2 fromCorner = local - outer->rect.Min();
    if (outer->mirrored) fromCorner.x = outer->rect.width - fromCorner.x;
    return fromCorner;
}

void RectTransform::UpdateRect() {
    const Vec3 place(ToParentSpace(AnchorPoint() + anchoredPosition), LocalPosition().z);
    if (place != LocalPosition()) PlaceAt(place);

    const Ref<RectTransform> outer = ParentRect();
    const bool insideMirror = outer && outer->mirrored;
    // Its own setting outranks the parent's state, so `false` ends the mirroring for everything
    // below that has no setting of its own.
    const bool nowMirrored = mirror ? *mirror && Localization::IsRightToLeft() : insideMirror;
    const Vec2 size = (anchorMax - anchorMin) * ParentSize() + sizeDelta;
    // The parent's mirroring decides here, not its own. Inside a mirror the pivot counts from the
    // right: width 100 and pivot 0 give a rect from -100 to 0.
    const Vec2 corner = -size * Vec2(insideMirror ? 1 - pivot.x : pivot.x, pivot.y);
    const Rect next{corner.x, corner.y, size.x, size.y};
    // A mere move ends here, as the children's local positions are relative to this rectangle and
    // still hold.
    if (next == rect && nowMirrored == mirrored) return;

    const bool resized = size != rect.Size();
    // Both must be stored before the children update, because they read them from their parent.
    rect = next;
    mirrored = nowMirrored;
    if (resized && !beingDriven) Layout::MarkForRebuild(this);
    UpdateChildren();
}

void RectTransform::UpdateChildren() {
    for (SceneObject* object : Owner()->ChildList()) {
        const Ref<RectTransform> child = Of(object);
        if (!child) continue;
        child->UpdateRect();
        // UpdateRect queues a child only when its size changes, so one with an aspect fitter is
        // queued here in any case, unless its parent arranges it.
        if (child->Parts().aspectFitter && !Layout::IsArrangedByParent(*child)) Layout::MarkForRebuild(child);
    }
}

void RectTransform::ApplyAuthoredSpan(Axis axis) {
    const float before = authored.margins.BottomLeft()[axis];
    const float after = authored.margins.TopRight()[axis];
    // An authored size of zero leaves the size to the content.
    ownSize[axis] = authored.size[axis] > 0 ? std::optional(authored.size[axis]) : std::nullopt;
    sizeDelta[axis] = IsStretched(axis) ? -before - after : authored.size[axis];
    anchoredPosition[axis] = authored.offset[axis];
    if (IsStretched(axis)) {
        anchoredPosition[axis] += before + sizeDelta[axis] * pivot[axis];
    } else {
        // The anchor weighs the two margins: at 0 only the left or bottom one counts, at 1 only
        // the right or top one, inwards. Margins of 10 and 30 at 0.5 shift it by -10.
        anchoredPosition[axis] += Lerp(before, -after, anchorMin[axis]);
    }
}

void RectTransform::OnBound() {
    Transform::OnBound();
    // With no anchor named, a rectangle without a size fills its parent and one with a size is
    // centred. Explicit anchors and pivot each override the preset separately.
    const AnchorPreset unnamed = authored.size == Vec2(0) ? AnchorPreset{} : AnchorPreset{Vec2(0.5f), Vec2(0.5f)};
    const AnchorPreset preset = authored.anchor.value_or(unnamed);
    anchorMin = authored.anchorMin.value_or(preset.min);
    anchorMax = authored.anchorMax.value_or(preset.max);
    pivot = authored.pivot.value_or(preset.Pivot());
    for (const Axis axis : kAxes)
        ApplyAuthoredSpan(axis);
    // A canvas in the world is placed like any other object.
    if (!ParentRect()) anchoredPosition += Vec2(LocalPosition());
    UpdateRect();
}

void RectTransform::OnLocalPositionSet() {
    // The inverse of the placement in UpdateRect, so that the next update keeps the new position
    // instead of undoing it.
    anchoredPosition = FromParentSpace(LocalPosition()) - AnchorPoint();
}

void RectTransform::OnParentChanged() {
    parentRect = Parent().As<RectTransform>();
    UpdateRect();
}

void RectTransform::OnChildrenChanged() {
    if (Owner() && Parts().layout) Layout::MarkForRebuild(this);
}

} // namespace engine
