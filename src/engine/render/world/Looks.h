#pragma once

#include "engine/core/Color.h"
#include "engine/core/Enum.h"

#include <compare>

namespace engine {

class SurfaceCoat;

/// `Write` marks the pixels that a renderer covers; later ones can show only `Inside` or `Outside` of those.
ENUM(StencilUse, Write, None, Inside, Outside)

/// When and over what something is drawn.
struct DrawOrder {
    static constexpr int kShadows = -100;

    /// Shows through whatever stands before it.
    bool onTop = false;
    /// Among see-through things, higher is painted later.
    int order = 0;
    StencilUse stencil = StencilUse::None;

    auto operator<=>(const DrawOrder&) const = default;
};

/// What one renderer changes about a shared mesh.
struct MeshLook {
    Color color = Color::White();
    Color accent = Color::White();
    Color accent2 = Color::White();
    /// Its alpha is how far the surface turns to it.
    Color flash = Color::Clear();
    float dissolve = 0;
    float fill = 1;
    float glow = 0;
    bool additive = false;
    /// It must live until the pass is drawn.
    const SurfaceCoat* coat = nullptr;
};

} // namespace engine
