#pragma once

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"

#include <memory>
#include <vector>

namespace engine {

namespace gl {
class GpuTexture;
}

struct AtlasRegion {
    int page = 0;
    Rect uv;
    /// The atlas's generation when the region was given out.
    int generation = 0;
};

/// Packs pictures into a few large pages as they are first drawn, so that they share draw calls.
class Atlas {
public:
    static Atlas& Shared();

    Atlas();
    ~Atlas();

    AtlasRegion Add(const Bitmap& picture);
    /// Forgets every picture; regions of an earlier generation are void.
    void Clear();
    int Generation() const { return generation; }

    /// Adds pages unless a scene's new art still fits in: one takes the device far longer than a frame.
    void MakeRoom();

    /// The page on the device, with everything added so far.
    gl::GpuTexture& Gpu(int page);

private:
    struct Page;

    std::vector<std::unique_ptr<Page>> pages;
    int generation = 1;
};

} // namespace engine
