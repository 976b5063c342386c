#include "foundation/graphics/SpriteTool.h"

#include "engine/render/Texture.h"

#include <algorithm>

namespace foundation::SpriteTool {

using namespace engine;

namespace {

constexpr int kResultSize = 128;
constexpr float kOverlayLimit = 100;
constexpr float kLeastAlpha = 0.0001f;

Vec2 SizeOf(const Bitmap& bitmap) {
    return {bitmap.Width(), bitmap.Height()};
}

Vec2 FitInto(Vec2 size, Vec2 frame) {
    const float scale = std::min(frame.x / size.x, frame.y / size.y);
    return {Round(size.x * scale), Round(size.y * scale)};
}

/// Between which two source pixels of a row or column a result's pixel lies, and how far along.
struct Neighbours {
    int low;
    int high;
    float share;
};

std::vector<Neighbours> NeighboursOfEach(int sourceLength, int targetLength) {
    const float step = float(sourceLength) / float(targetLength);
    std::vector<Neighbours> neighbours;
    for (int i = 0; i < targetLength; ++i) {
        const float place = (float(i) + 0.5f) * step - 0.5f;
        const int low = FloorToInt(place);
        neighbours.push_back({std::max(low, 0), std::min(low + 1, sourceLength - 1), place - static_cast<float>(low)});
    }
    return neighbours;
}

Bitmap ResizeTexture(const Bitmap& source, int targetWidth, int targetHeight) {
    Bitmap result(targetWidth, targetHeight);
    if (source.IsEmpty()) return result;
    const std::vector<Neighbours> columns = NeighboursOfEach(source.Width(), targetWidth);
    const std::vector<Neighbours> rows = NeighboursOfEach(source.Height(), targetHeight);
    for (int y = 0; y < targetHeight; ++y) {
        const auto mixed = [&](const Neighbours& column, int row) {
            return Lerp(source.At(column.low, row).ToColor(), source.At(column.high, row).ToColor(), column.share);
        };
        for (int x = 0; x < targetWidth; ++x) {
            const Color color = Lerp(mixed(columns[x], rows[y].low), mixed(columns[x], rows[y].high), rows[y].share);
            result.At(x, y) = Pixel::From(color);
        }
    }
    return result;
}

Color Over(Color top, Color bottom) {
    const float bottomShare = (1 - top.a) * bottom.a;
    const float alpha = top.a + bottomShare;
    return ((top * top.a + bottom * bottomShare) * (1 / std::max(alpha, kLeastAlpha))).WithAlpha(alpha);
}

} // namespace

Bitmap MixPixels(const Bitmap& base, const Bitmap& overlay) {
    Bitmap result = ResizeTexture(base, kResultSize, kResultSize);
    if (overlay.IsEmpty()) return result;

    Vec2 size = FitInto(SizeOf(overlay), base.IsEmpty() ? SizeOf(result) : SizeOf(base));
    if (size.x > kOverlayLimit || size.y > kOverlayLimit) size = FitInto(size, Vec2(kOverlayLimit));
    const Bitmap fitted = ResizeTexture(overlay, static_cast<int>(size.x), static_cast<int>(size.y));

    const Vec2i corner = (kResultSize - Vec2i(size)) / 2;
    for (int y = 0; y < fitted.Height(); ++y) {
        for (int x = 0; x < fitted.Width(); ++x) {
            Pixel& under = result.At(corner.x + x, corner.y + y);
            if (fitted.At(x, y).a > 0) under = Pixel::From(Over(fitted.At(x, y).ToColor(), under.ToColor()));
        }
    }
    return result;
}

Sprite MixSprites(const Bitmap& baseSprite, const Bitmap& overlaySprite) {
    return Sprite::FromTexture(Texture::Create(MixPixels(baseSprite, overlaySprite)));
}

Bitmap SpriteToTexture(const Sprite& sprite) {
    return sprite.ReadPixels();
}

} // namespace foundation::SpriteTool
