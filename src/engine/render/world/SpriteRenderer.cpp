/*
 * Builds a rectangle around the origin and a matrix for the chosen facing, then adds both to the
 * pass's flat list.
 */
#include "engine/render/world/SpriteRenderer.h"

#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(SpriteRenderer)

void SpriteRenderer::Draw(WorldPass& pass) const {
    Mat4 toWorld = GetTransform()->LocalToWorld();
    // With these columns swapped, the picture's up runs along the object's z.
    if (facing == SpriteFacing::Ground) std::swap(toWorld[1], toWorld[2]);
    if (facing == SpriteFacing::Camera) {
        toWorld = pass.GetView().Facing(toWorld[3], GetTransform()->WorldScale());
    }
    const Vec2 natural = sprite.Size();
    // A size of (2, 0) with a 100 by 50 picture gives 2 by 1; a sprite without width gives a
    // square.
    const float proportion = natural.x > 0 ? natural.y / natural.x : 1;
    const Vec2 extent(size.x, size.y != 0 ? size.y : size.x * proportion);
    const Rect rect = Rect::FromCorners(-extent / 2.0f, extent / 2.0f);

    DrawList& list = pass.Flat(Order(), additive);
    list.SetTransform(toWorld);
    if (sliceUnits > 0) return list.AddSliced(sprite, rect, color, 1 / sliceUnits);
    list.AddQuad(sprite, rect, color);
}

} // namespace engine
