#pragma once

#include <string_view>

namespace tutorial {

/// The end of the target that the hand touches; at the top it comes from above.
enum class HandPosition { Top, Right, Left };

/// How a button is pointed out.
struct FocusStyle {
    HandPosition hand = HandPosition::Top;
    bool mirrorHand = false;
    /// In layout units.
    float handXOffset = 0;
    /// Dims the rest of the screen, and lets only the button be tapped. Otherwise there is just the hand.
    bool exclusive = true;
    /// The key of the line that tells why, if there is one.
    std::string_view message;
};

} // namespace tutorial
