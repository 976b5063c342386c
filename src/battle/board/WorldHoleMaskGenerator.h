#pragma once

#include "engine/render/Bitmap.h"
#include "engine/render/world/SpriteRenderer.h"
#include "foundation/Prelude.h"

namespace battle {

class Tile;

/// The fog that the board floats in. It keeps a mask with a hole for every tile, and paints the fog around them.
class WorldHoleMaskGenerator : public Component {
public:
    void AddTilesTile(const std::vector<Ref<Tile>>& tiles);
    void AddTiles(const std::vector<Vec3>& positions);
    void SetFogColor(Color color, Color secondColor);
    void ClearMask();
    /// Columns follow x and rows z.
    const Bitmap& Mask() const { return _maskPixels; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Vec2i ToPixels(Vec2 lengths) const;
    void StampOnMask(Vec3 center);
    void PaintFog();

    Vec2 xBounds{-10, 10};
    Vec2 yBounds{-10, 10};
    Sprite stampTexture;
    /// Where the fog is thick and where thin, in its alpha; it fades out towards its edges.
    Sprite fogTexture;
    float stampSizeWorld = 2;
    int texWidth = 512;
    int texHeight = 512;
    Ref<SpriteRenderer> targetRenderer;
    FIELDS(xBounds, yBounds, stampTexture, fogTexture, stampSizeWorld, texWidth, texHeight, targetRenderer)

    Bitmap _maskPixels, _stampPixels, fogPixels;
    Color tint = Color::White();
    Color overlayTint = Color::White();
};

} // namespace battle
