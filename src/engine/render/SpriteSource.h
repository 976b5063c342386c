#pragma once

#include "engine/render/Atlas.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"

#include <optional>

namespace engine {

/// What all copies of a sprite share.
struct SpriteSource {
    enum class Kind { Art, Portrait, Pixels, Texture };

    Kind kind = Kind::Art;
    std::string name;
    bool measured = false;
    bool exists = true;
    Vec2 size{0};
    SliceBorders borders;
    Bitmap pixels;
    std::shared_ptr<Texture> texture;
    std::optional<AtlasRegion> region;

    /// Its place on the device, found on first use.
    const AtlasRegion& Region();
};

} // namespace engine
