#pragma once

#include "engine/core/Math.h"

namespace engine {

/// The window's measures, in pixels from its bottom left.
class Screen {
public:
    static int Width();
    static int Height();
    static Vec2 Size();
    /// The part that no notch or system bar covers.
    static Rect SafeArea();
    static float Dpi();
};

} // namespace engine
