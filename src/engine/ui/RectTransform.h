#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Placement.h"

#include <array>

namespace engine {

class AspectRatioFitter;
class Canvas;
class CanvasGroup;
class ContentSizeFitter;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Mask;
class ScrollView;
class Selectable;

/// The interface components on one object, enabled or not.
struct UiParts {
    std::vector<Ref<Graphic>> graphics;
    Ref<Canvas> canvas;
    Ref<CanvasGroup> group;
    Ref<Mask> mask;
    Ref<Selectable> selectable;
    Ref<LayoutGroup> layout;
    Ref<LayoutElement> layoutElement;
    Ref<ContentSizeFitter> sizeFitter;
    Ref<AspectRatioFitter> aspectFitter;
    Ref<ScrollView> scrollView;
};

/// The transform of an interface object: a rectangle placed against its parent's by anchors and a pivot, y up. Under a
/// screen canvas, world positions are screen pixels.
///
/// Inside a rectangle that says `mirror="true"`, a right-to-left language swaps left and right. Anchors, offsets and
/// the anchored position keep their values; local and world positions are the real ones.
class RectTransform final : public Transform {
public:
    /// Empty for an object that is no part of the interface.
    static Ref<RectTransform> Of(Ref<SceneNode> node);

    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    Vec2 AnchoredPosition() const { return anchoredPosition; }
    /// The size beyond the distance between the anchors.
    Vec2 SizeDelta() const { return sizeDelta; }
    /// The bottom-left corner from the lower anchor, and the top-right corner from the upper one.
    Vec2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetAnchorMin(Vec2 value) { SetAnchors(value, anchorMax); }
    void SetAnchorMax(Vec2 value) { SetAnchors(anchorMin, value); }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 value);
    void SetAnchoredPosition(Vec2 value);
    void SetSizeDelta(Vec2 value);
    void SetOffsetMax(Vec2 value) { SetOffsets(OffsetMin(), value); }
    void SetOffsets(Vec2 min, Vec2 max);
    /// Sets the real size, whatever the anchors.
    void SetSize(Vec2 value);
    void SetSize(Axis axis, float value);
    void FillParent();

    Vec2 Size() const { return rect.Size(); }
    /// In its own space, where the pivot is the origin.
    const Rect& GetRect() const { return rect; }
    Vec3 WorldCenter() const { return TransformPoint(Vec3(rect.Center(), 0)); }
    /// Bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> WorldCorners() const;
    /// The box around it in another transform's space, and in screen pixels.
    Rect BoundsIn(Ref<Transform> space) const;
    Rect ScreenRect() const;
    Vec2 ScreenToLocal(Vec2 screenPoint) const;
    Vec2 LocalToScreen(Vec2 localPoint) const;
    bool ContainsScreenPoint(Vec2 screenPoint) const { return rect.Contains(ScreenToLocal(screenPoint)); }

    Ref<RectTransform> ParentRect() const { return parentRect; }
    Ref<Canvas> RootCanvas() const;
    /// Whether left and right are swapped inside it at present.
    bool IsMirrored() const { return mirrored; }

    // For the interface's own machinery.
    const UiParts& Parts() const;
    bool IsStretched(Axis axis) const { return anchorMin[axis] != anchorMax[axis]; }
    /// The size that a template or code asked for; nothing where the content decides.
    std::optional<float> OwnSize(Axis axis) const { return ownSize[axis]; }
    float Flex() const { return flex; }
    bool IgnoresLayout() const { return ignoreLayout; }
    /// A layout sets the size, or the size and the distance from the parent's left or top, leaving `OwnSize` alone.
    void DriveSize(Axis axis, float length);
    void DriveSpan(Axis axis, float start, float length);
    /// Works the rectangle out again, and its children's if they depend on what changed.
    void UpdateRect();

    void OnBound() override;

private:
    friend class Layout;

    void OnLocalPositionSet() override;
    void OnParentChanged() override;
    void OnChildrenChanged() override;
    Vec2 ParentSize() const;
    Vec2 AnchorPoint() const;
    /// Between the parent's own space and distances from its bottom left, which mirroring does not change.
    Vec2 ToParentSpace(Vec2 fromCorner) const;
    Vec2 FromParentSpace(Vec2 local) const;
    void ApplyAuthoredSpan(Axis axis);
    void UpdateChildren();
    void SetOwnSize(Axis axis, float delta);

    /// What a template says; it is turned into the values below when bound.
    struct Authored {
        std::optional<AnchorPreset> anchor;
        std::optional<Vec2> anchorMin;
        std::optional<Vec2> anchorMax;
        std::optional<Vec2> pivot;
        Vec2 size{0};
        Vec2 offset{0};
        Insets margins;
    };
    Authored authored;
    std::optional<bool> mirror;
    float flex = 0;
    bool ignoreLayout = false;
    FIELDS(Named("anchor", authored.anchor), Named("anchorMin", authored.anchorMin),
           Named("anchorMax", authored.anchorMax), Named("pivot", authored.pivot), Named("size", authored.size),
           Named("offset", authored.offset), Named("margins", authored.margins), mirror, flex, ignoreLayout)

    Ref<RectTransform> parentRect;
    Vec2 anchorMin{0.5f};
    Vec2 anchorMax{0.5f};
    Vec2 pivot{0.5f};
    Vec2 anchoredPosition{0};
    Vec2 sizeDelta{100};
    std::array<std::optional<float>, 2> ownSize{100.0f, 100.0f};
    Rect rect{-50, -50, 100, 100};
    bool mirrored = false;
    bool layoutQueued = false;
    bool beingDriven = false;

    mutable UiParts parts;
    mutable std::size_t partsComponentCount = 0;
    mutable Life partsLastComponent;
};

} // namespace engine
