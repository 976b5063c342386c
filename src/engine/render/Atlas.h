#pragma once

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"

#include <memory>
#include <vector>

namespace engine {

class Texture;
namespace gl {
class GpuTexture;
}

/// Where the device finds a picture.
struct AtlasRegion {
    int layer = 0;
    Rect uv{0, 0, 1, 1};
    /// The atlas's generation when the region was given out; 0 if it holds for good.
    int generation = 0;
    /// Set for a picture that does not lie in the atlas.
    std::shared_ptr<Texture> texture = {};
};

/// Packs pictures into the layers of one texture as they are first drawn, so that any of them share a draw call. Its
/// size is fixed: when it is full, the layer that was drawn from the longest ago is emptied.
class Atlas {
public:
    static Atlas& Shared();

    Atlas();
    ~Atlas();

    /// One that is larger than a layer gets a texture of its own, and until the next scene also one that finds all
    /// layers in use.
    AtlasRegion Add(Bitmap picture);
    /// Whether the region still holds its picture, which then stays for this frame.
    bool Keep(const AtlasRegion& region);
    int Generation() const { return generation; }

    /// From now on, earlier scenes' pictures make way first.
    void BeginScene();
    /// Whether there is room for pictures that may never be drawn.
    bool HasRoomToSpare() const;
    /// Forgets every picture, and frees the texture.
    void Clear();

    /// The texture on the device, with everything added so far.
    gl::GpuTexture& Gpu();

private:
    struct Layer;

    Layer* Place(Bitmap& framed);

    std::vector<std::unique_ptr<Layer>> layers;
    std::unique_ptr<gl::GpuTexture> gpu;
    int generation = 0;
    int sceneGeneration = 0;
    int64_t sceneStart = 0;
};

} // namespace engine
