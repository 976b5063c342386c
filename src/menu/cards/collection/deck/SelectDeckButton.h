#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

/// The button of one deck slot. It selects that deck or, while the slot is locked, offers to unlock one.
class SelectDeckButton : public Component {
public:
    enum class SelectDeckButtonState { Locked = 0, Normal = 1, Selected = 2 };

    void UpdateView(SelectDeckButtonState state, int index);

private:
    Ref<Button> button;
    Ref<SceneObject> deckNumberText;
    Ref<SceneObject> lockView;
    Color selectedColor;
    Color normalColor;
    FIELDS(button, deckNumberText, lockView, selectedColor, normalColor)
};

} // namespace menu
