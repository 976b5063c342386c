#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

ENUM(ButtonState, State1 = 0, State2 = 1, State3 = 2)

struct ButtonStateData {
    ButtonState State = ButtonState::State1;
    engine::Sprite Sprite;
    /// A text key.
    std::string Text;
    engine::Color Color;
    FIELDS(State, Sprite, Text, Color)
};

/// A button with a few authored looks. The caller picks one, together with what a click does.
class MultiStateButton : public Component {
public:
    using Action = std::function<void()>;

    void UpdateView(ButtonState state, Action action);
    /// Null for a state that has no look.
    const ButtonStateData* GetButtonDataByState(ButtonState state) const;
    /// Without a look the button keeps the one that it has.
    void SetButtonByData(const ButtonStateData* look, Action action);
    Ref<Button> GetButton() const { return button; }

private:
    Ref<Button> button;
    Ref<Text> buttonText;
    Ref<Image> buttonImage;
    std::vector<ButtonStateData> _buttonStates;
    FIELDS(button, buttonText, buttonImage, _buttonStates)
};

} // namespace menu
