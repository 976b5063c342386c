/*
 * Makes and caches a distance-field sprite for each pair of face and glyph. A glyph is drawn at 96
 * pixels per em, measured by SignedDistances, stored as alpha and then halved, while its bounds
 * are worked out from the fine size.
 */
#include "engine/text/GlyphPictures.h"

#include "engine/render/Bitmap.h"
#include "engine/text/DistanceField.h"
#include "engine/text/FontFace.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

// The field is measured at twice the size at which it is kept.
constexpr int kFinePixelsPerEm = 96;
// 0.1875 * 96 = 18 pixels on each side.
constexpr int kFineReach = static_cast<int>(kGlyphFieldReach * kFinePixelsPerEm);

int RoundUpToEven(int value) {
    return value + value % 2;
}

GlyphPicture MakePicture(const GlyphBitmap& glyph) {
    if (glyph.coverage.empty()) return {};
    const int width = RoundUpToEven(glyph.width + 2 * kFineReach);
    const int height = RoundUpToEven(glyph.height + 2 * kFineReach);
    const std::vector<float> distances = SignedDistances(glyph, kFineReach, width, height);

    Bitmap field(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // The edge maps to 0.5, 9 pixels inside to 0.5 + 9 / 36 = 0.75, and 18 or more outside
            // to 0.
            const float value = std::clamp(0.5f + distances[y * width + x] / (2 * kFineReach), 0.0f, 1.0f);
            field.At(x, height - 1 - y) = Pixel::From({1, 1, 1, value});
        }
    }
    // Gives the lower left corner, because y points up from the pen. A row added by rounding falls
    // at the bottom and is counted through height.
    const Vec2 corner = Vec2(glyph.left - kFineReach, glyph.top + kFineReach - height) / float{kFinePixelsPerEm};
    const Vec2 size = Vec2(width, height) / float{kFinePixelsPerEm};
    return {Sprite::FromBitmap(field.Halved()), {corner.x, corner.y, size.x, size.y}};
}

} // namespace

const GlyphPicture& PictureOfGlyph(const FontFace& face, std::uint32_t glyph) {
    static std::map<std::pair<const FontFace*, std::uint32_t>, GlyphPicture> pictures;
    // The key holds the face's address, so a face must outlive its pictures. Map entries stay in
    // place, which keeps returned references valid.
    const auto [entry, isNew] = pictures.try_emplace({&face, glyph});
    if (isNew) entry->second = MakePicture(face.Rasterize(glyph, kFinePixelsPerEm));
    return entry->second;
}

} // namespace engine
