/*
 * Turns a chapter theme into three shared coats: one with three mask layers for the ground, and
 * one with a single picture for each road shape.
 */
#include "battle/board/BoardMaterials.h"

#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/model/SurfaceCoat.h"

namespace battle {

namespace {

using Layers = std::array<SurfaceCoat::Layer, SurfaceCoat::kLayers>;

std::shared_ptr<const SurfaceCoat> Ground(const ChapterThemeConfig& theme) {
    // Brightness scales the colour, then the mask's own alpha replaces the product's.
    const auto tint = [&](const Color& color, float alpha) { return (color * theme.brightness).WithAlpha(alpha); };
    const Layers masks{{{theme.firstMaskTex, tint(theme.mask1Color, theme.maskAlpha1), theme.maskTilling1},
                        {theme.secondmMaskTex, tint(theme.mask2Color, theme.maskAlpha2), theme.maskTilling2},
                        {theme.thirdMaskTex, tint(theme.mask3Color, theme.maskAlpha3), theme.maskTilling3}}};
    // In world space the masks run on across neighbouring tiles instead of starting anew on each.
    return std::make_shared<SurfaceCoat>(SurfaceCoat::Space::World, masks);
}

std::shared_ptr<const SurfaceCoat> Paving(const Sprite& picture, const Color& tint) {
    // Model space ties the picture to the road piece. Only the first layer is filled.
    return std::make_shared<SurfaceCoat>(SurfaceCoat::Space::Model, Layers{{{picture, tint}}});
}

} // namespace

BoardMaterials BoardMaterials::Of(const ChapterThemeConfig& theme) {
    return {Ground(theme), Paving(theme.roadTextureStraightShape, theme.secondBrickColor),
            Paving(theme.roadTextureLShape, theme.secondBrickColor)};
}

} // namespace battle
