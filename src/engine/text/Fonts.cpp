/*
 * Opens all five faces on the first call, whichever font is asked for, and keeps them until the
 * program ends. Both fonts share one array: Title sees all of it, while Body starts at the second
 * face and so leaves out the display face.
 */
#include "engine/text/Fonts.h"

#include "engine/assets/Content.h"
#include "engine/text/FontFace.h"

namespace engine {

std::span<const FontFace* const> FacesOf(Font font) {
    static const std::filesystem::path folder = Content::BakedFolder() / "fonts";
    static const FontFace display(folder / "Lemonada-Bold.otf");
    static const FontFace sans(folder / "NotoSans-Bold.ttf");
    static const FontFace arabic(folder / "NotoSansArabic-Bold.ttf");
    static const FontFace symbols(folder / "NotoSansSymbols-Bold.ttf");
    static const FontFace shapes(folder / "NotoSansSymbols2-Regular.ttf");
    static const FontFace* const faces[] = {&display, &sans, &arabic, &symbols, &shapes};
    return std::span(faces).subspan(font == Font::Title ? 0 : 1);
}

} // namespace engine
