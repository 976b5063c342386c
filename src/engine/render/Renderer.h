#pragma once

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"

#include <functional>
#include <string>

namespace engine {

class Camera;
class DrawList;

/// What the last frame cost.
struct FrameStats {
    int drawCalls = 0;
    int triangles = 0;
};

struct GraphicsDeviceInfo {
    std::string name;
    int maxTextureSize = 0;
};

/// Draws the frame: the cameras' worlds, then the interface. Until Start is called, on a current GL context, it draws
/// nothing, and the rest of the engine runs all the same.
class Renderer {
public:
    /// Throws if the context cannot run the shaders.
    static void Start();
    /// Frees everything on the device; call it while the context is still current.
    static void Stop();
    static bool IsRunning();

    /// Draws into the window's back buffer.
    static void DrawFrame();
    /// Draws a frame, always with smoothed edges, and reads it back; empty when not running.
    static Bitmap CaptureFrame();
    static Bitmap CaptureCamera(const Camera& camera, Vec2i size, Vec2 rows);
    /// Draws what a camera sees as frames would, and shows it to nobody: a shader is compiled when it is first needed.
    static void Rehearse(const Camera& camera);
    /// Waits until the device has finished drawing, for timing it.
    static void Finish();
    static const FrameStats& Stats();
    static GraphicsDeviceInfo Device();

    /// Draws at this size and stretches the result over the window; zero for the window's own size. The screen's
    /// coordinates do not change.
    static void SetRenderResolution(int width, int height);
    static Vec2i RenderResolution();

    /// Asked once a frame for the screen's interface, in screen pixels.
    static void SetScreenPainter(std::function<void(DrawList&)> painter);
    /// Asked for each camera for the canvases that stand in its world; they are painted over it, in the order given.
    static void SetWorldCanvasPainter(std::function<void(DrawList&, const Camera&)> painter);
};

} // namespace engine
