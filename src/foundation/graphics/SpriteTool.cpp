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

Color SampleBilinear(const Bitmap& source, Vec2 point) {
    const Vec2i low(FloorToInt(point.x), FloorToInt(point.y));
    const Vec2 fraction = point - Vec2(low);
    const auto at = [&](int dx, int dy) {
        return source.At(std::clamp(low.x + dx, 0, source.Width() - 1), std::clamp(low.y + dy, 0, source.Height() - 1))
            .ToColor();
    };
    return Lerp(Lerp(at(0, 0), at(1, 0), fraction.x), Lerp(at(0, 1), at(1, 1), fraction.x), fraction.y);
}

Bitmap ResizeTexture(const Bitmap& source, int targetWidth, int targetHeight) {
    Bitmap result(targetWidth, targetHeight);
    if (source.IsEmpty()) return result;
    const Vec2 step = SizeOf(source) / SizeOf(result);
    for (int y = 0; y < targetHeight; ++y) {
        for (int x = 0; x < targetWidth; ++x)
            result.At(x, y) = Pixel::From(SampleBilinear(source, (Vec2(x, y) + 0.5f) * step - 0.5f));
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
