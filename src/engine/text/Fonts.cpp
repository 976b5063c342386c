#include "engine/text/Fonts.h"

#include "engine/text/FontFace.h"

namespace engine {

std::span<const FontFace* const> FacesOf(Font font) {
    static const std::string folder = "/usr/share/fonts/";
    static const FontFace display(folder + "opentype/lemonada/Lemonada-Bold.otf");
    static const FontFace sans(folder + "truetype/noto/NotoSans-Bold.ttf");
    static const FontFace arabic(folder + "truetype/noto/NotoSansArabic-Bold.ttf");
    static const FontFace symbols(folder + "truetype/noto/NotoSansSymbols-Bold.ttf");
    static const FontFace shapes(folder + "truetype/noto/NotoSansSymbols2-Regular.ttf");
    static const FontFace* const faces[] = {&display, &sans, &arabic, &symbols, &shapes};
    return std::span(faces).subspan(font == Font::Title ? 0 : 1);
}

} // namespace engine
