#pragma once

#include "engine/render/gl/GpuObject.h"

namespace engine {
class Bitmap;
}

namespace engine::gl {

/// A texture on the device, most often of one layer; its colours are premultiplied by alpha.
class GpuTexture : public GpuObject {
public:
    GpuTexture(int width, int height, int levels, int layers = 1);
    ~GpuTexture();

    void Upload(const Bitmap& pixels, int x, int y, int level, int layer = 0);
    void SetSampling(bool smooth, bool repeat);
    void Bind() const;

private:
    unsigned id = 0;
    int levels;
};

} // namespace engine::gl
