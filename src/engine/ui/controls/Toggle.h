#pragma once

#include "engine/ui/controls/Selectable.h"

namespace engine {

/// A switch that a click turns over. It shows one object while on, and another while off.
class Toggle : public Selectable, public IPointerClickHandler {
public:
    Event<bool> onValueChanged;

    bool IsOn() const { return isOn; }
    void SetIsOn(bool value);
    void SetIsOnWithoutNotify(bool value);

    void OnEnabled() override { SetIsOnWithoutNotify(isOn); }
    void OnPointerClick(PointerEvent& event) override;

private:
    bool isOn = false;
    OptionalRef<SceneObject> onView;
    OptionalRef<SceneObject> offView;
    FIELDS(isOn, onView, offView)
};

} // namespace engine
