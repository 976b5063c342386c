#pragma once

#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"

/// Composes pictures in memory, such as a reward's icon on the background of its flying particle.
namespace foundation::SpriteTool {

/// A new 128 x 128 sprite with its own texture: the overlay, fitted into 100 x 100, in the middle of the base.
engine::Sprite MixSprites(const engine::Bitmap& baseSprite, const engine::Bitmap& overlaySprite);
/// The pixels of `MixSprites`.
engine::Bitmap MixPixels(const engine::Bitmap& base, const engine::Bitmap& overlay);
engine::Bitmap SpriteToTexture(const engine::Sprite& sprite);

} // namespace foundation::SpriteTool
