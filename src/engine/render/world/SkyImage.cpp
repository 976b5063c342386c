/*
 * Draws the picture as a quad across the view's width, with its top edge at the view's top.
 */
#include "engine/render/world/SkyImage.h"

#include "engine/render/Texture.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {
namespace {

// Keeps the quad just inside the far clip distance.
constexpr float kBeforeFarClip = 1;

} // namespace

REGISTER_COMPONENT(SkyImage)

void SkyImage::SetSprite(Sprite value) {
    sprite = std::move(value);
    // Dropping the copy makes the next Draw build one from the new sprite.
    drawn = {};
}

void SkyImage::Draw(WorldPass& pass) const {
    if (!drawn) drawn = Sprite::FromTexture(Texture::Create(sprite.ReadPixels()));
    const View& view = pass.GetView();
    // A picture of 200 by 100 in a view with a half width of 8 gets a half height of 4.
    const float halfHeight = view.halfSize.x * drawn.Size().y / drawn.Size().x;
    const Vec3 center = view.ToWorld({0, view.halfSize.y - halfHeight, view.farClip - kBeforeFarClip});
    pass.Flat(Order(), additive).AddQuad(drawn, center, view.right * view.halfSize.x, view.up * halfHeight, color);
}

} // namespace engine
