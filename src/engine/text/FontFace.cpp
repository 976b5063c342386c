/*
 * Opens one font file twice, with FreeType for finding and drawing glyphs and with HarfBuzz for
 * shaping. Rasterize works in the glyph slot that the FreeType face reuses for each load, so it
 * copies the pixels out before it returns.
 */
#include "engine/text/FontFace.h"

#include "engine/text/TripleDots.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <stdexcept>

namespace engine {
namespace {

constexpr int kOutlineUnitsPerPixel = 64;

} // namespace

FontFace::FontFace(const std::string& path) {
    if (FT_Init_FreeType(&library) != 0 || FT_New_Face(library, path.c_str(), 0, &face) != 0) {
        // The destructor does not run when a constructor throws, so the library is released here.
        FT_Done_FreeType(library);
        throw std::runtime_error("Cannot open the font " + path);
    }
    hb_blob_t* file = hb_blob_create_from_file(path.c_str());
    hb_face_t* tables = hb_face_create(file, 0);
    shaper = hb_font_create(tables);
    // The font holds its own reference to the face, and the face to the blob, so both local
    // references can go.
    hb_face_destroy(tables);
    hb_blob_destroy(file);
}

FontFace::~FontFace() {
    hb_font_destroy(shaper);
    // This also frees the face, which belongs to the library.
    FT_Done_FreeType(library);
}

bool FontFace::HasCharacter(char32_t character) const {
    return FT_Get_Char_Index(face, character) != 0;
}

float FontFace::UnitsPerEm() const {
    return face->units_per_EM;
}

GlyphBitmap FontFace::Rasterize(std::uint32_t glyph, int pixelsPerEm) const {
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixelsPerEm));
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    // Must come between loading and rendering, while the slot still holds an outline. At 96 pixels
    // per em, the em measures 96 * 64 = 6144 outline units.
    MendTripleDots(face->glyph->outline, static_cast<float>(pixelsPerEm * kOutlineUnitsPerPixel));
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return {};
    const FT_Bitmap& source = face->glyph->bitmap;
    GlyphBitmap result{static_cast<int>(source.width),
                       static_cast<int>(source.rows),
                       face->glyph->bitmap_left,
                       face->glyph->bitmap_top,
                       {}};
    for (int row = 0; row < result.height; ++row) {
        // Rows in the source lie pitch bytes apart, which may be more than the width, so they are
        // copied one by one.
        const std::uint8_t* first = source.buffer + row * source.pitch;
        result.coverage.insert(result.coverage.end(), first, first + result.width);
    }
    return result;
}

} // namespace engine
