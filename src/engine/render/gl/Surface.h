#pragma once

#include "engine/render/Bitmap.h"
#include "engine/render/gl/GpuObject.h"

namespace engine::gl {

class GpuTexture;

/// An offscreen picture with depth and stencil. Everything is drawn into one, and then copied to where it is wanted.
class Surface : public GpuObject {
public:
    Surface(int width, int height, bool antialiased);
    ~Surface();

    bool Matches(int otherWidth, int otherHeight, bool otherAntialiased) const;
    /// Draws into it from now on.
    void Bind() const;

    void CopyToWindow(int windowWidth, int windowHeight) const;
    /// The texture must be of the same size.
    void CopyTo(const GpuTexture& texture) const;
    Bitmap Read() const;

private:
    struct Framebuffer {
        unsigned id = 0;
        unsigned color = 0;
    };

    Framebuffer CreateFramebuffer(int samples) const;
    /// Binds the finished, single-sampled picture for reading.
    void Resolve() const;

    int width;
    int height;
    bool antialiased;
    Framebuffer drawn;
    Framebuffer resolved;
    unsigned depthStencil = 0;
};

} // namespace engine::gl
