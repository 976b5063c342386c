#pragma once

#include <string>

namespace platform {

enum class InputType {
    FingerDown,
    FingerMove,
    FingerUp,
    FingerCancel,
    Wheel,
    Key,
    Text,
    FocusGained,
    FocusLost,
    /// Or uncovered: the picture must be drawn anew.
    Resized,
    Close,
    /// The mouse moved with its left button up.
    Hover,
    RightClick,
    /// A letter key or the space bar, in `text` and in lower case, whether or not a field takes typing.
    LetterDown,
    LetterUp,
};

/// The back key, and the keys that edit a text field.
enum class Key { None, Back, Enter, Backspace, Delete, Left, Right, Home, End };

/// One thing that the player or the system did to the window. Positions are pixels from the top left corner.
struct InputEvent {
    InputType type = InputType::FingerMove;
    /// Stays the same from a finger's down to its up. The mouse is finger 0.
    int finger = 0;
    float x = 0;
    float y = 0;
    /// Notches turned; away from the player is positive.
    float wheel = 0;
    Key key = Key::None;
    /// Typed or pasted text, as UTF-8.
    std::string text = {};
};

} // namespace platform
