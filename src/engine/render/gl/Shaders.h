/*
 * Holds the GLSL for three pairs of shaders: a sky, lit meshes, and flat pictures or glyphs. The
 * outs of a vertex source must agree with the ins of its partner, and mesh inputs 0 to 3 with the
 * attributes that GpuMesh sets up. The mesh vertex shader turns normals by cross products of the
 * matrix rows, which keeps them right under uneven scaling, and flips the sign for a mirroring
 * matrix. It also does the lighting, ink and flash, so without CARVED or COATED its partner merely
 * passes the colour on.
 */
#pragma once

#include <string_view>

/// Every shader writes colours premultiplied by alpha. Whatever can be worked out for a vertex is, because a software
/// device pays dearly for each pixel.
namespace engine::gl::shaders {

// Needs no vertex buffer: vertices 0 to 3 make the corners (0,0), (1,0), (0,1) and (1,1), in the
// order of a triangle strip. Vertex 2 has 2 & 1 = 0 and 2 >> 1 = 1, so it takes the top colour and
// lands at (-1, 1) in clip space. The depth is that of the far plane, so a strict "less" test
// would reject the sky on a buffer cleared to 1.
constexpr std::string_view kSkyVertex = R"(
uniform vec4 top;
uniform vec4 bottom;
out vec4 color;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    color = mix(bottom, top, corner.y);
    gl_Position = vec4(corner * 2.0 - 1.0, 1.0, 1.0);
})";

constexpr std::string_view kSkyFragment = R"(
in vec4 color;
out vec4 result;
void main() { result = color; })";

/// The CARVED variant also dissolves and fills; the COATED one wears a `SurfaceCoat`.
constexpr std::string_view kMeshVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 paint;
layout(location = 3) in vec4 surface;   // first accent, second accent, glow, ink
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec4 accent;
layout(location = 9) in vec4 accent2;
layout(location = 10) in vec4 flash;
layout(location = 11) in vec4 effects;  // dissolve, fill, glow, additive
uniform mat4 viewProjection;
uniform vec4 toLight;
uniform vec4 toGlint;
uniform vec4 lightColor;
uniform vec4 shadeColor;
out vec4 color;
#ifdef CARVED
uniform vec4 heightRange;
out vec3 grain;
out vec2 carve;
#endif
#ifdef COATED
uniform vec4 coatMapping;  // the three tilings; 1 to lie in the world
out vec2 coatPlace;
flat out vec3 coatLight;
#endif

void main() {
    vec4 local = vec4(position, 1.0);
    vec3 across = cross(row1.xyz, row2.xyz);
    vec3 facing = vec3(dot(across, normal.xyz), dot(cross(row2.xyz, row0.xyz), normal.xyz),
                       dot(cross(row0.xyz, row1.xyz), normal.xyz));
    facing = normalize(facing) * (dot(across, row0.xyz) < 0.0 ? -1.0 : 1.0);

    // Ink is as wide on a large model as on a small one, but shrinks away with one that vanishes.
    float inkWidth = surface.w * min(0.024, 0.04 * length(row1.xyz));
    vec3 world = vec3(dot(row0, local), dot(row1, local), dot(row2, local)) + facing * inkWidth;
    gl_Position = viewProjection * vec4(world, 1.0);

    float sun = clamp(dot(facing, toLight.xyz) * 0.85 + 0.27, 0.0, 1.0);
    vec3 light = mix(shadeColor.rgb * (1.0 + 0.16 * facing.y), lightColor.rgb, sun);
    float glint = max(dot(facing, toGlint.xyz), 0.0);
    glint *= glint; glint *= glint; glint *= glint; glint *= glint;

    vec3 albedo = paint.rgb * tint.rgb * mix(vec3(1.0), accent.rgb, surface.x) * mix(vec3(1.0), accent2.rgb, surface.y);
    // A little sky in the dark colours keeps their facets apart.
    vec3 sky = (1.0 - albedo) * vec3(0.035, 0.04, 0.075) * (0.6 + sun);
    vec3 shaded = mix(albedo * light + sky + glint * 0.13, albedo, max(surface.z, effects.z));
    float alpha = min(paint.a * tint.a * (1.0 + surface.w), 1.0);  // the outline of a faded model stays clearer
    vec3 ink = mix(vec3(0.075, 0.085, 0.19), albedo, 0.17 + 0.5 * max(surface.z, effects.z));
    color = vec4(mix(mix(shaded, flash.rgb, flash.a), ink, surface.w) * alpha, alpha * (1.0 - effects.w));
#ifdef CARVED
    grain = position * 17.0;
    carve = vec2(effects.x, effects.y * 1.002 - 0.001 - (position.y - heightRange.x) / heightRange.y);
#endif
#ifdef COATED
    coatPlace = mix(position.xz, world.xz, coatMapping.w);
    coatLight = mix(light, vec3(1.0), max(surface.z, effects.z)) * tint.rgb * alpha;
#endif
})";

// Each coat hides what lies below by its alpha: one of 0.25 keeps three quarters. When carving,
// the waves add between -0.5 and 0.5, so `solid` runs from 0.08 to 1.08 at dissolve 0, where
// nothing is dropped or scorched, and from -1.02 to -0.02 at dissolve 1, where everything goes;
// values from 0 to 0.07 form the burning rim. `carve.y` has a margin too: at fill 1 it is still
// 0.001 at the very top, and at fill 0 it is -0.001 at the foot.
constexpr std::string_view kMeshFragment = R"(
in vec4 color;
out vec4 result;
#ifdef CARVED
in vec3 grain;
in vec2 carve;  // how far dissolved, and how far below the fill level
#endif
#ifdef COATED
uniform sampler2DArray coat0;
uniform sampler2DArray coat1;
uniform sampler2DArray coat2;
uniform mat4 coatColors;
uniform vec4 coatMapping;
in vec2 coatPlace;
flat in vec3 coatLight;

void Lay(sampler2DArray picture, vec4 tint, float tiling) {
    vec4 layer = texture(picture, vec3(coatPlace * tiling + 0.5, 0.0), -0.6) * tint;
    result.rgb = result.rgb * (1.0 - layer.a) + layer.rgb * coatLight;
}
#endif

void main() {
    result = color;
#ifdef COATED
    Lay(coat0, coatColors[0], coatMapping.x);
    Lay(coat1, coatColors[1], coatMapping.y);
    Lay(coat2, coatColors[2], coatMapping.z);
#endif
#ifdef CARVED
    vec3 wave = sin(grain + 1.7 * sin(grain.yzx * 0.83));
    float solid = 0.5 + (wave.x + wave.y + wave.z) / 6.0 - carve.x * 1.1 + 0.08;
    if (solid < 0.0 || carve.y < 0.0) discard;
    if (solid < 0.07) result.rgb = vec3(1.0, 0.72, 0.25) * color.a;
#endif
})";

/// The MASK variant drops the pixels that are mostly clear.
constexpr std::string_view kFlatVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inColor;
layout(location = 3) in vec4 inOutline;
layout(location = 4) in vec4 inStyle;
layout(location = 5) in float layer;
uniform mat4 viewProjection;
out vec3 uv;
out vec4 color;
flat out vec4 outline;
flat out vec4 style;  // a glyph's edge, outline width and softness; grey
void main() {
    uv = vec3(inUv, layer);
    color = inColor;
    outline = inOutline;
    style = inStyle;
    gl_Position = viewProjection * vec4(position, 1.0);
})";

// Unless PICTURES is defined, a positive `style.x` makes the texel's alpha a distance to compare
// with the glyph's edge. On the edge `inside` is 0.5, and `perPixel` sets how steeply it changes:
// at 10, a texel 0.03 within the edge gives 0.8. `outlined` does the same for an edge further out,
// so their difference is the rim alone. At `style.x` 0 the tinted picture stands. MASK tests the
// texel's own alpha, so a faded tint drops no more pixels.
constexpr std::string_view kFlatFragment = R"(
uniform sampler2DArray picture;
in vec3 uv;
in vec4 color;
flat in vec4 outline;
flat in vec4 style;
out vec4 result;

void main() {
    vec4 texel = texture(picture, uv, -0.4);
    result = texel * color;
#ifndef PICTURES
    float perPixel = 1.0 / (length(vec2(dFdx(texel.a), dFdy(texel.a))) * 1.2 + style.z + 0.002);
    float inside = clamp((texel.a - style.x) * perPixel + 0.5, 0.0, 1.0);
    float outlined = clamp((texel.a - max(style.x - style.y, 0.03)) * perPixel + 0.5, 0.0, 1.0);
    if (style.x > 0.0) result = color * inside + outline * (outlined - inside);
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), style.w);
#endif
#ifdef MASK
    if (texel.a < 0.5) discard;
#endif
})";

} // namespace engine::gl::shaders
