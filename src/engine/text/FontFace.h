#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

namespace engine {

/// How much of each pixel a glyph covers, rows from the top.
struct GlyphBitmap {
    int width = 0;
    int height = 0;
    /// From the pen to the top-left corner, y up.
    int left = 0;
    int top = 0;
    std::vector<std::uint8_t> coverage;
};

/// One font file, open for shaping and for drawing glyphs.
class FontFace {
public:
    /// Throws when the file is no font.
    explicit FontFace(const std::string& path);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool HasCharacter(char32_t character) const;
    hb_font_t* Shaper() const { return shaper; }
    float UnitsPerEm() const;
    GlyphBitmap Rasterize(std::uint32_t glyph, int pixelsPerEm) const;

private:
    FT_LibraryRec_* library = nullptr;
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaper = nullptr;
};

} // namespace engine
