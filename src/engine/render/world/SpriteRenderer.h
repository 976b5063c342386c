#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// `Upright` lies in the object's x-y plane, `Ground` in its x-z plane with the picture's top towards +z, and
/// `Camera` always faces the viewer.
ENUM(SpriteFacing, Upright, Ground, Camera)

/// An unlit picture in the world, centred on its object. With no sprite it is a plain rectangle.
class SpriteRenderer : public WorldRenderer {
public:
    void Draw(WorldPass& pass) const override;

    Sprite sprite;
    /// In world units, before the object's scale. A height of 0 follows the picture's proportions.
    Vec2 size{1, 0};
    SpriteFacing facing = SpriteFacing::Upright;
    /// Above 0 the picture is nine-sliced, one world unit holding this many of its own.
    float sliceUnits = 0;
    FIELDS(sprite, size, facing, sliceUnits)
};

} // namespace engine
