#pragma once

#include "engine/render/Bitmap.h"

#include <memory>
#include <string>

namespace engine {

namespace gl {
class GpuTexture;
}

/// A picture of its own on the graphics device: written by pixel, or drawn into by a camera. Its pixels reach the
/// device when it is next drawn, so everything but drawing works with no GL.
class Texture {
public:
    static std::shared_ptr<Texture> Create(int width, int height, Pixel fill = {});
    static std::shared_ptr<Texture> Create(Bitmap pixels);
    /// A texture for a camera to draw into. It keeps no pixels in memory.
    static std::shared_ptr<Texture> CreateRenderTarget(int width, int height);

    Texture(int width, int height, Bitmap pixels);
    ~Texture();

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsRenderTarget() const { return pixels.IsEmpty(); }

    const Bitmap& Pixels() const { return pixels; }
    /// The pixels, for writing; ask again for each batch of changes.
    Bitmap& EditPixels();
    /// Writes one pixel; a place outside the texture is ignored.
    void SetPixel(int x, int y, const Color& color);

    /// The device's copy, brought up to date. Only for the renderer.
    gl::GpuTexture& Gpu();

    std::string name;
    /// Blend between pixels; turn it off for tables of values.
    bool smooth = true;
    /// Tile outside 0..1 instead of holding the edge.
    bool repeat = false;

private:
    int width;
    int height;
    Bitmap pixels;
    bool changed = true;
    std::unique_ptr<gl::GpuTexture> gpu;
};

} // namespace engine
