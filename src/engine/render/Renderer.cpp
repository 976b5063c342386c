/*
 * Draws frames and captures from one shared state that holds the device, the two draw lists and
 * the painters. A frame first renders the cameras that have a texture, then has the interface
 * painted into a list, draws the main camera's world and lays the interface over it. Frames,
 * captures and rehearsals all go through DrawWorld, which hands back the surface for the caller to
 * copy or read. Drawing needs Start first; without a device, frames are skipped and captures come
 * back empty.
 */
#include "engine/render/Renderer.h"

#include "engine/core/Strings.h"
#include "engine/input/Screen.h"
#include "engine/render/Atlas.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/Device.h"
#include "engine/render/world/WorldRenderer.h"

#include <glm/ext/matrix_clip_space.hpp>

namespace engine {
namespace {

constexpr Color kNoCameraColor{0.106f, 0.129f, 0.251f, 1};
/// The interface is flat, but parts of it may be turned out of its plane.
constexpr float kInterfaceDepth = 1e5f;
/// Mesa compiles a shader once more for a mesh whose instances have moved in their buffer for the fifth time. They move
/// as often as surfaces that share the mesh are drawn in turn.
constexpr int kRehearsals = 4;
constexpr DrawOrder kOverEverything{.onTop = true};

struct State {
    std::unique_ptr<gl::Device> device;
    bool antialias = true;
    Vec2i renderResolution{0};
    DrawList screenList;
    DrawList canvasList;
    std::function<void(DrawList&)> screenPainter;
    std::function<void(DrawList&, const Camera&)> canvasPainter;
};

State& TheState() {
    static State state;
    return state;
}

/// Multisampling is nearly free on a graphics chip, and several times the cost of the frame without one.
bool IsSoftware(std::string_view deviceName) {
    // Lower case first, so the spelling of the driver's name does not matter.
    const std::string name = ToLower(deviceName);
    return Contains(name, "llvmpipe") || Contains(name, "swiftshader") || Contains(name, "soft");
}

// Painting can render a portrait, so every list is painted before the surface is picked.
gl::Surface& DrawWorld(Ref<const Camera> camera, Vec2i size, bool antialias, Vec2 rows = {0, 1}) {
    State& state = TheState();
    gl::Device& device = *state.device;
    // The aspect comes from the full size even when only some rows are drawn, so a strip matches
    // the same part of the whole picture.
    View view = camera ? camera->GetView(static_cast<float>(size.x) / static_cast<float>(size.y)) : View();
    view.rows = rows;
    WorldPass pass(view);
    state.canvasList.Clear();
    if (camera) WorldRenderer::DrawAll(pass, camera->cullingMask);
    if (camera && state.canvasPainter) RunGuarded(camera, [&] { state.canvasPainter(state.canvasList, *camera); });

    gl::Surface& surface = device.SurfaceFor({size.x, RoundToInt(size.y * (rows.y - rows.x))}, antialias);
    surface.Bind();
    const Color sky = camera ? camera->backgroundColor : kNoCameraColor;
    const Color horizon = camera ? camera->horizonColor.value_or(sky) : sky;
    // Top colour first, then bottom. For rows 0.5 to 1 these are the sky and the midway colour, so
    // strips join without a step.
    device.Clear(Lerp(horizon, sky, rows.y), Lerp(horizon, sky, rows.x));
    pass.Draw(device);
    // Canvases use the same projection as the world and are drawn after it.
    device.DrawFlat(state.canvasList, pass.GetView().ViewProjection(), kOverEverything);
    return surface;
}

void DrawIntoTexture(const Camera& camera, bool antialias) {
    const gl::GpuTexture& texture = camera.targetTexture->Gpu();
    DrawWorld(&camera, camera.PixelSize(), antialias).CopyTo(texture);
}

void DrawTextureCameras(bool antialias) {
    for (const Ref<Camera>& camera : Camera::Enabled())
        if (camera && camera->targetTexture) DrawIntoTexture(*camera, antialias);
}

gl::Surface& DrawScreen(bool antialias) {
    State& state = TheState();
    // Reset before the texture cameras, so their work counts towards the frame.
    state.device->stats = {};
    // Done first, so that the screen can show what these cameras drew this frame.
    DrawTextureCameras(antialias);
    state.screenList.Clear();
    if (state.screenPainter) RunGuarded({}, [&] { state.screenPainter(state.screenList); });

    gl::Surface& surface = DrawWorld(Camera::Main(), Renderer::RenderResolution(), antialias);
    // Measured in screen pixels, not those of the surface, so the interface keeps its layout when
    // the render resolution is lower.
    const Mat4 projection =
        glm::ortho(0.0f, Screen::Size().x, 0.0f, Screen::Size().y, -kInterfaceDepth, kInterfaceDepth);
    state.device->DrawFlat(state.screenList, projection, kOverEverything);
    return surface;
}

} // namespace

void Renderer::Start() {
    if (IsRunning()) return;
    State& state = TheState();
    state.device = std::make_unique<gl::Device>();
    // Decided once per start, as the name is known only when the device exists.
    state.antialias = !IsSoftware(state.device->Info().name);
}

// The lists are cleared while the device still exists, because their batches hold on to textures.
// Both painters stay set and serve again after another Start.
void Renderer::Stop() {
    State& state = TheState();
    state.screenList.Clear();
    state.canvasList.Clear();
    state.renderResolution = Vec2i(0);
    Atlas::Shared().Clear();
    state.device.reset();
    gl::GpuObject::MarkAllStale();
}

bool Renderer::IsRunning() {
    return gl::Device::Current() != nullptr;
}

void Renderer::DrawFrame() {
    if (IsRunning()) DrawScreen(TheState().antialias).CopyToWindow(Screen::Width(), Screen::Height());
}

// Draws a whole new frame, painters included, with antialiasing on even where DrawFrame leaves it
// off.
Bitmap Renderer::CaptureFrame() {
    return IsRunning() ? DrawScreen(true).Read() : Bitmap();
}

Bitmap Renderer::CaptureCamera(const Camera& camera, Vec2i size, Vec2 rows) {
    // The size check also guards DrawWorld's division by the height.
    return IsRunning() && size.x > 0 && size.y > 0 ? DrawWorld(&camera, size, true, rows).Read() : Bitmap();
}

void Renderer::Rehearse(const Camera& camera) {
    if (!IsRunning()) return;
    const bool antialias = TheState().antialias;
    for (int i = 0; i < kRehearsals; ++i) {
        // Uses the same target, size and antialiasing as a real frame. Without a texture the
        // result is simply dropped.
        if (camera.targetTexture)
            DrawIntoTexture(camera, antialias);
        else
            DrawWorld(&camera, RenderResolution(), antialias);
    }
}

void Renderer::Finish() {
    if (IsRunning()) TheState().device->Finish();
}

// The reference points into the device while one runs, so it must not be kept past Stop.
const FrameStats& Renderer::Stats() {
    static const FrameStats none;
    return IsRunning() ? TheState().device->stats : none;
}

GraphicsDeviceInfo Renderer::Device() {
    return IsRunning() ? TheState().device->Info() : GraphicsDeviceInfo();
}

void Renderer::SetRenderResolution(int width, int height) {
    // Zero or less on either side means the window's own size.
    TheState().renderResolution = {width, height};
}

Vec2i Renderer::RenderResolution() {
    const Vec2i window = glm::max(Vec2i(Screen::Width(), Screen::Height()), Vec2i(1));
    const Vec2i wanted = TheState().renderResolution;
    const int shorterSide = std::min(wanted.x, wanted.y);
    if (shorterSide <= 0) return window;
    // The window may have been resized since, so only the shorter side is held to.
    const float scale = std::min(1.0f, static_cast<float>(shorterSide) / std::min(window.x, window.y));
    return {RoundToInt(window.x * scale), RoundToInt(window.y * scale)};
}

void Renderer::SetScreenPainter(std::function<void(DrawList&)> painter) {
    TheState().screenPainter = std::move(painter);
}

// Called for each camera that is drawn, captures and rehearsals included, so it may run several
// times a frame.
void Renderer::SetWorldCanvasPainter(std::function<void(DrawList&, const Camera&)> painter) {
    TheState().canvasPainter = std::move(painter);
}

} // namespace engine
