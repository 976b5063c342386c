#pragma once

#include "engine/ui/controls/Selectable.h"

namespace engine {

class Image;

/// A value in a range, shown by a fill and a handle that moves along its parent. Without a handle it is a progress
/// bar, which a finger cannot move.
class Slider : public Selectable, public IDragHandler {
public:
    Event<float> onValueChanged;

    float Value() const { return value; }
    void SetValue(float newValue);
    void SetValueWithoutNotify(float newValue);
    float MinValue() const { return minValue; }
    float MaxValue() const { return maxValue; }
    void SetMaxValue(float newMax) { SetRange(minValue, newMax); }
    void SetRange(float newMin, float newMax);
    float NormalizedValue() const { return InverseLerp(minValue, maxValue, value); }
    void SetNormalizedValue(float fraction) { SetValue(Lerp(minValue, maxValue, fraction)); }
    Ref<Image> FillImage() const { return fillImage; }
    bool HasHandle() const { return bool(handle); }

    void OnEnabled() override { SetValueWithoutNotify(value); }
    void OnPointerDown(PointerEvent& event) override;
    bool WantsDrag(const PointerEvent&) const override { return HasHandle() && IsInteractable(); }
    void OnDrag(PointerEvent& event) override;

private:
    float value = 0;
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    OptionalRef<Image> fillImage;
    OptionalRef<RectTransform> handle;
    FIELDS(value, minValue, maxValue, wholeNumbers, fillImage, handle)
};

} // namespace engine
