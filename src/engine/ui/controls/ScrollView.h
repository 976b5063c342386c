#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

ENUM(ScrollMovement, Elastic, Clamped, Unrestricted)

/// Moves its content under a finger, with inertia. A drag across its direction goes to the scroll view around it.
class ScrollView : public UiComponent, public IDragHandler, public IWheelHandler {
public:
    /// With the normalised position, after any frame in which the content moved or changed its size.
    Event<Vec2> onValueChanged;

    Ref<RectTransform> Content() const { return content; }
    /// The content's parent.
    Ref<RectTransform> Viewport() const { return content->ParentRect(); }
    bool IsHorizontal() const { return horizontal; }
    bool IsVertical() const { return vertical; }
    void SetVertical(bool value) { vertical = value; }

    /// 0 shows the content's left or bottom end, 1 its right or top end.
    Vec2 NormalizedPosition() const { return {HorizontalNormalizedPosition(), VerticalNormalizedPosition()}; }
    float HorizontalNormalizedPosition() const { return NormalizedAlong(kHorizontal); }
    float VerticalNormalizedPosition() const { return NormalizedAlong(kVertical); }
    void SetNormalizedPosition(Vec2 value);
    void SetHorizontalNormalizedPosition(float value) { SetNormalizedAlong(kHorizontal, value); }
    void SetVerticalNormalizedPosition(float value) { SetNormalizedAlong(kVertical, value); }
    /// The normalised position that brings something in the content as near to the middle as it can come.
    Vec2 PositionThatCenters(Ref<RectTransform> target) const;

    Vec2 Velocity() const { return velocity; }
    void StopMovement() { velocity = Vec2(0); }
    bool IsDragging() const { return draggingPointer.has_value(); }

    /// A finger that stops the moving content does not press what it lands on.
    void OnPotentialDrag(PointerEvent& event) override;
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnWheel(float notches) override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    /// The anchored positions at which the content's far and near ends meet the viewport's.
    struct Range {
        float low;
        float high;
    };

    bool Scrolls(Axis axis) const { return axis == kHorizontal ? horizontal : vertical; }
    Range RangeAlong(Axis axis) const;
    float Overshoot(Axis axis, float position) const;
    float NormalizedAlong(Axis axis) const;
    void SetNormalizedAlong(Axis axis, float value);
    void MoveTo(Axis axis, float position);
    Vec2 InViewport(Vec2 screenPoint) const;
    void Coast(Axis axis, float seconds);

    Ref<RectTransform> content;
    bool horizontal = false;
    bool vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    bool inertia = true;
    /// The share of its speed that the content keeps after a second.
    float decelerationRate = 0.135f;
    FIELDS(content, horizontal, vertical, movement, inertia, decelerationRate)

    std::optional<int> draggingPointer;
    Vec2 dragStartPointer{0};
    Vec2 dragStartPosition{0};
    Vec2 velocity{0};
    Vec2 lastPosition{0};
    Vec2 lastSlack{0};
};

} // namespace engine
