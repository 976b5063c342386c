#include "battle/board/WorldHoleMaskGenerator.h"

#include "battle/board/LevelManager.h"
#include "engine/render/Texture.h"

namespace battle {

namespace {

/// The pixel of a picture that is stretched over an area of that size.
const Pixel& Sample(const Bitmap& picture, Vec2i place, Vec2i area) {
    return picture.At(place.x * (picture.Width() - 1) / area.x, place.y * (picture.Height() - 1) / area.y);
}

Pixel Lighten(const Pixel& a, const Pixel& b) {
    return {std::max(a.r, b.r), std::max(a.g, b.g), std::max(a.b, b.b), std::max(a.a, b.a)};
}

} // namespace

REGISTER_COMPONENT(WorldHoleMaskGenerator)

void WorldHoleMaskGenerator::OnEnabled() {
    if (LevelManager::IsExist())
        LevelManager::Instance()->onTileSpawned.Subscribe(this, &WorldHoleMaskGenerator::AddTiles);
}

void WorldHoleMaskGenerator::OnDisabled() {
    if (LevelManager::IsExist()) LevelManager::Instance()->onTileSpawned.Unsubscribe(this);
}

void WorldHoleMaskGenerator::AddTilesTile(const std::vector<Ref<Tile>>& tiles) {
    std::vector<Vec3> positions;
    for (const Ref<Tile>& tile : tiles)
        positions.push_back(tile->Position());
    AddTiles(positions);
}

void WorldHoleMaskGenerator::AddTiles(const std::vector<Vec3>& positions) {
    if (_stampPixels.IsEmpty() && stampTexture) _stampPixels = stampTexture.ReadPixels();
    if (_stampPixels.IsEmpty()) return Log::Error("Please assign a readable stampTexture!");
    if (_maskPixels.IsEmpty()) _maskPixels = Bitmap(texWidth, texHeight);
    for (const Vec3& position : positions)
        StampOnMask(position);
    PaintFog();
    BetterDebug::Log("Stamped on mask and applied.");
}

void WorldHoleMaskGenerator::SetFogColor(Color color, Color secondColor) {
    tint = color;
    overlayTint = secondColor.WithAlpha(1);
    PaintFog();
}

void WorldHoleMaskGenerator::ClearMask() {
    _maskPixels = {};
    PaintFog();
    BetterDebug::Log("Cleared mask.");
}

Vec2i WorldHoleMaskGenerator::ToPixels(Vec2 lengths) const {
    return {RoundToInt(lengths.x / (xBounds.y - xBounds.x) * texWidth),
            RoundToInt(lengths.y / (yBounds.y - yBounds.x) * texHeight)};
}

void WorldHoleMaskGenerator::StampOnMask(Vec3 center) {
    const Vec2i size = ToPixels(Vec2(stampSizeWorld));
    const Vec2i corner = ToPixels({center.x - xBounds.x, center.z - yBounds.x}) - size / 2;
    for (int row = std::max(corner.y, 0); row < std::min(corner.y + size.y, texHeight); ++row) {
        for (int column = std::max(corner.x, 0); column < std::min(corner.x + size.x, texWidth); ++column) {
            const Pixel& stamp = Sample(_stampPixels, Vec2i(column, row) - corner, size);
            if (stamp.a > 0) _maskPixels.At(column, row) = Lighten(_maskPixels.At(column, row), stamp);
        }
    }
}

void WorldHoleMaskGenerator::PaintFog() {
    if (fogPixels.IsEmpty()) fogPixels = fogTexture.ReadPixels();
    if (fogPixels.IsEmpty()) return;
    Bitmap fog(texWidth, texHeight);
    for (int row = 0; row < texHeight; ++row) {
        for (int column = 0; column < texWidth; ++column) {
            const float thickness = Sample(fogPixels, {column, row}, {texWidth, texHeight}).ToColor().a;
            const float hole = _maskPixels.IsEmpty() ? 0 : _maskPixels.At(column, row).ToColor().a;
            fog.At(column, row) =
                Pixel::From(Lerp(overlayTint, tint, thickness).WithAlpha(tint.a * thickness * (1 - hole)));
        }
    }
    targetRenderer->sprite = Sprite::FromTexture(Texture::Create(std::move(fog)));
    targetRenderer->size = {xBounds.y - xBounds.x, yBounds.y - yBounds.x};
}

} // namespace battle
