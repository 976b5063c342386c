#pragma once

#include "engine/core/Color.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One pixel: eight bits a channel, alpha not premultiplied.
struct Pixel {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    static Pixel From(const Color& color);
    Color ToColor() const;
    bool operator==(const Pixel&) const = default;
};

/// A picture in memory. Pixel (0, 0) is the bottom left, as in texture coordinates and on the screen.
class Bitmap {
public:
    Bitmap() = default;
    Bitmap(int width, int height, Pixel fill = {});

    /// Reads the bytes of a PNG or JPEG file; nothing if they are neither.
    static std::optional<Bitmap> Decode(std::string_view bytes);
    std::string EncodePng() const;
    std::string EncodeJpeg(int quality = 75) const;

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsEmpty() const { return pixels.empty(); }

    /// The pixel at a place that must lie inside the picture.
    Pixel& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
    const Pixel& At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
    /// All pixels, row by row from the bottom.
    Pixel* Data() { return pixels.data(); }
    const Pixel* Data() const { return pixels.data(); }

    /// Copies `source` in with its bottom left at (x, y); what falls outside is dropped.
    void Paste(const Bitmap& source, int x, int y);
    /// Half the size each way, every pixel the plain mean of four.
    Bitmap Halved() const;
    void PremultiplyAlpha();
    void UnpremultiplyAlpha();

private:
    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;
};

} // namespace engine
