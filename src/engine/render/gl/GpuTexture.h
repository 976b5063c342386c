#pragma once

#include "engine/render/gl/GpuObject.h"

namespace engine {
class Bitmap;
}

namespace engine::gl {

/// A texture on the device; its colours are premultiplied by alpha.
class GpuTexture : public GpuObject {
public:
    GpuTexture(int width, int height, int levels);
    ~GpuTexture();

    void Upload(const Bitmap& pixels, int x, int y, int level);
    void SetSampling(bool smooth, bool repeat);
    void Bind() const;
    unsigned Id() const { return id; }

private:
    unsigned id = 0;
    int levels;
};

} // namespace engine::gl
