#include "engine/ui/controls/Slider.h"

#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"

namespace engine {

REGISTER_COMPONENT(Slider)

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueWithoutNotify(newValue);
    if (value != before) onValueChanged(value);
}

void Slider::SetValueWithoutNotify(float newValue) {
    value = std::max(minValue, std::min(wholeNumbers ? Round(newValue) : newValue, maxValue));
    const float fraction = NormalizedValue();
    if (fillImage) fillImage->SetFillAmount(fraction);
    if (handle) handle->SetAnchors({fraction, handle->AnchorMin().y}, {fraction, handle->AnchorMax().y});
}

void Slider::SetRange(float newMin, float newMax) {
    minValue = newMin;
    maxValue = newMax;
    SetValue(value);
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
    if (!WantsDrag(event)) return;
    const Ref<RectTransform> track = handle->ParentRect();
    const Rect& span = track->GetRect();
    const float fraction = InverseLerp(span.Min().x, span.Max().x, track->ScreenToLocal(event.position).x);
    SetNormalizedValue(track->IsMirrored() ? 1 - fraction : fraction);
}

} // namespace engine
