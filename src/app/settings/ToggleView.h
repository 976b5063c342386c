#pragma once

#include "engine/render/Sprite.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class RectTransform;
} // namespace engine

namespace app {

/// The two-state switch of the settings screens. Its knob is authored in the "on" position.
class ToggleView : public Component {
public:
    void OnBound() override;

    bool IsOn() const { return _state; }
    /// Shows the state without calling the action.
    void UpdateView(bool isOn);
    /// Makes this the only action; it is given each new state.
    void AddListener(std::function<void(bool)> action) { toggleAction = std::move(action); }
    void OnClick();

private:
    /// On, then off.
    std::vector<Sprite> backgroundToggle;
    Ref<RectTransform> handleToggle;
    Ref<Button> toggleButton;
    Ref<Image> backgroundImage;
    FIELDS(backgroundToggle, handleToggle, toggleButton, backgroundImage)

    bool _state = false;
    std::function<void(bool)> toggleAction;
    std::optional<Vec2> enabledPosition;
    Tween slide;
};

} // namespace app
