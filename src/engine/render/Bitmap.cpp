/*
 * Reads, writes and edits pictures whose rows run from the bottom. PNG and JPEG rows run from the
 * top, so decoding and encoding go through the same row flip. The averaging and premultiplying
 * helpers treat a pixel as one 32-bit number and work on two channels at a time. Nothing records
 * whether PremultiplyAlpha has been applied, so the caller must keep track.
 */
#include "engine/render/Bitmap.h"

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
// A picture larger than this either way fails to load, and Decode then returns nothing.
#define STBI_MAX_DIMENSIONS 8192
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

#include <algorithm>
#include <bit>
#include <cstring>

namespace engine {
namespace {

constexpr int kChannels = 4;

/// Every other channel of a pixel, each with room for a sum or a product, so that two are worked out at once.
constexpr uint32_t kTwoChannels = 0x00ff00ff;

uint32_t TwoChannels(const Pixel& pixel, int shift) {
    return std::bit_cast<uint32_t>(pixel) >> shift & kTwoChannels;
}

Pixel Mean(const Pixel& a, const Pixel& b, const Pixel& c, const Pixel& d) {
    const auto mean = [&](int shift) {
        // Four bytes add up to at most 1020, so the lower sum cannot carry into the upper one.
        const uint32_t sums =
            TwoChannels(a, shift) + TwoChannels(b, shift) + TwoChannels(c, shift) + TwoChannels(d, shift);
        // Adding 2 to each sum before dividing by 4 rounds to nearest: 0, 0, 1, 1 gives (2 + 2) >>
        // 2 = 1. The mask drops the bits that the shift moves down from the upper sum.
        return (sums + 0x00020002) >> 2 & kTwoChannels;
    };
    return std::bit_cast<Pixel>(mean(0) | mean(8) << 8);
}

Pixel Premultiplied(const Pixel& pixel) {
    const auto faded = [&](int shift) {
        // At most 255 * 255 + 128 = 65153, which still fits in 16 bits. Channel 200 at alpha 128
        // gives 25728, and the next line makes that 100.
        const uint32_t products = TwoChannels(pixel, shift) * pixel.a + 0x00800080;
        return (products + (products >> 8 & kTwoChannels)) >> 8 & kTwoChannels; // divided by 255, and rounded
    };
    Pixel result = std::bit_cast<Pixel>(faded(0) | faded(8) << 8);
    // The arithmetic above has multiplied alpha by itself as well, so it is put back.
    result.a = pixel.a;
    return result;
}

uint8_t ToByte(float value) {
    // Written as a negation so that NaN also becomes 0.
    if (!(value > 0)) return 0;
    return static_cast<uint8_t>(std::min(value, 1.0f) * 255 + 0.5f);
}

/// Files hold their rows from the top.
Bitmap Flipped(const void* pixels, int width, int height) {
    Bitmap flipped(width, height);
    const size_t rowBytes = static_cast<size_t>(width) * kChannels;
    for (int y = 0; y < height; ++y)
        std::memcpy(&flipped.At(0, height - 1 - y), static_cast<const char*>(pixels) + y * rowBytes, rowBytes);
    return flipped;
}

// The stb writers may call this many times for one file, so it appends; `text` is the string
// passed to them as context.
void AppendBytes(void* text, void* bytes, int count) {
    static_cast<std::string*>(text)->append(static_cast<const char*>(bytes), count);
}

} // namespace

Pixel Pixel::From(const Color& color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

Color Pixel::ToColor() const {
    return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
}

// `this->` picks the clamped members over the parameters, so a negative size makes an empty
// picture. The members must stay declared before `pixels`, which is sized from them.
Bitmap::Bitmap(int width, int height, Pixel fill)
    : width(std::max(width, 0)),
      height(std::max(height, 0)),
      pixels(static_cast<size_t>(this->width) * this->height, fill) {}

std::optional<Bitmap> Bitmap::Decode(std::string_view bytes) {
    int width = 0;
    int height = 0;
    stbi_uc* decoded = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()),
                                             static_cast<int>(bytes.size()), &width, &height, nullptr, kChannels);
    if (!decoded) return std::nullopt;
    Bitmap bitmap = Flipped(decoded, width, height);
    stbi_image_free(decoded);
    return bitmap;
}

std::string Bitmap::EncodePng() const {
    std::string bytes;
    if (IsEmpty()) return bytes;
    // The flipped copy is a temporary that lives until the call returns. The final 0 means rows
    // without padding.
    stbi_write_png_to_func(AppendBytes, &bytes, width, height, kChannels, Flipped(Data(), width, height).Data(), 0);
    return bytes;
}

std::string Bitmap::EncodeJpeg(int quality) const {
    std::string bytes;
    if (IsEmpty()) return bytes;
    const Bitmap flipped = Flipped(Data(), width, height);
    stbi_write_jpg_to_func(AppendBytes, &bytes, width, height, kChannels, flipped.Data(), quality);
    return bytes;
}

// The loop limits do the clipping: with x = -2, column 0 reads source column 2. Pixels are
// replaced, alpha included, not blended.
void Bitmap::Paste(const Bitmap& source, int x, int y) {
    for (int row = std::max(y, 0); row < std::min(y + source.height, height); ++row)
        for (int column = std::max(x, 0); column < std::min(x + source.width, width); ++column)
            At(column, row) = source.At(column - x, row - y);
}

// An odd last row or column is left out, so 5 wide becomes 2, and a side of 1 leaves an empty
// picture.
Bitmap Bitmap::Halved() const {
    Bitmap half(width / 2, height / 2);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const Pixel* low = &At(2 * x, 2 * y);
            const Pixel* high = &At(2 * x, 2 * y + 1);
            half.At(x, y) = Mean(low[0], low[1], high[0], high[1]);
        }
    }
    return half;
}

void Bitmap::PremultiplyAlpha() {
    std::ranges::transform(pixels, pixels.begin(), Premultiplied);
}

void Bitmap::UnpremultiplyAlpha() {
    for (Pixel& pixel : pixels) {
        // Alpha 0 would divide by zero, and 255 changes nothing.
        if (pixel.a == 0 || pixel.a == 255) continue;
        for (uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b})
            *channel = static_cast<uint8_t>(std::min(255, (*channel * 255 + pixel.a / 2) / pixel.a));
    }
}

} // namespace engine
