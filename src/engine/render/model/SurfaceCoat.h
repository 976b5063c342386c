#pragma once

#include "engine/core/Color.h"
#include "engine/render/Sprite.h"

#include <array>
#include <memory>

namespace engine {

namespace gl {
class GpuTexture;
}

/// Up to three repeating pictures that are laid over a model from above, one on the other, and lit with it. Models
/// that share a mesh and a coat are one draw call. Each picture costs a look-up a pixel, so coat only what faces up.
class SurfaceCoat {
public:
    static constexpr size_t kLayers = 3;

    /// In the `World` the pictures run on from one model to the next; on a `Model` they are centred on it and turn with
    /// it. Their top lies towards +z.
    enum class Space { World, Model };

    struct Layer {
        Sprite picture;
        /// Multiplies the picture; its alpha fades it.
        Color color = Color::Clear();
        /// Repeats in one unit.
        float tiling = 1;
    };

    SurfaceCoat(Space space, std::array<Layer, kLayers> layers);
    ~SurfaceCoat();

    Space GetSpace() const { return space; }
    /// A layer with no picture is clear.
    const std::array<Layer, kLayers>& Layers() const { return layers; }

    /// A layer's picture on the device, read when it is first drawn. Only for the renderer.
    gl::GpuTexture& Gpu(size_t layer) const;

private:
    Space space;
    std::array<Layer, kLayers> layers;
    mutable std::array<std::unique_ptr<gl::GpuTexture>, kLayers> textures;
};

} // namespace engine
