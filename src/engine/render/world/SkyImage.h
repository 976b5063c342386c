#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// A picture behind the whole world, as wide as the view and hanging from its top, wherever the camera goes. The
/// camera's background shows through it and below it.
class SkyImage : public WorldRenderer {
public:
    void SetSprite(Sprite value);
    const Sprite& GetSprite() const { return sprite; }

    void Draw(WorldPass& pass) const override;

private:
    bool HasAnythingToDraw() const override { return static_cast<bool>(sprite); }

    Sprite sprite;
    /// The same in a texture of its own, because the atlas has little room.
    mutable Sprite drawn;
};

} // namespace engine
