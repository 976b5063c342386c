#pragma once

namespace engine {

/// The interface's part in the engine's loop.
class Interface {
public:
    /// Hands the canvases to the renderer.
    static void Start();
    /// Delivers this frame's touches.
    static void HandleInput();
    /// Fits the canvases to the screen and settles the layouts that changed.
    static void LayOut();
};

} // namespace engine
