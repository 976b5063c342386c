#pragma once

#include "engine/core/Fields.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Bitmap;
class Texture;
struct SpriteSource;

/// The widths of the edges that keep their size when a picture is stretched.
struct SliceBorders {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    bool Any() const { return left > 0 || top > 0 || right > 0 || bottom > 0; }
};

/// A picture that can be drawn; cheap to copy, and false when empty. Its name is a path under content/art without
/// the extension ("icons/coin"), or "model:" and a template's path for a portrait rendered from that template.
class Sprite {
public:
    Sprite() = default;
    /// An empty name gives the empty sprite. Nothing is read until the sprite is measured or drawn.
    explicit Sprite(std::string_view name);

    /// The whole of a texture, showing whatever that holds at the time it is drawn.
    static Sprite FromTexture(std::shared_ptr<Texture> texture);
    /// Pixels that never change, such as a glyph. They share the atlas, and so the draw call, of the art; each call
    /// takes room there, so keep the sprite and reuse it.
    static Sprite FromBitmap(Bitmap pixels, std::string name = {});

    explicit operator bool() const { return source != nullptr; }
    bool operator==(const Sprite&) const = default;

    const std::string& Name() const;
    /// Whether the art or template that it names is there.
    bool Exists() const;
    /// The natural size: the SVG's width and height, in interface units.
    Vec2 Size() const;
    /// From the SVG root's data-slice="left top right bottom".
    SliceBorders Borders() const;
    /// Its own texture; null for sprites that live in the atlas.
    std::shared_ptr<Texture> GetTexture() const;
    /// Its pixels, made anew; empty for a render target, and for a portrait when there is no GL.
    Bitmap ReadPixels() const;

    /// Only for the renderer.
    SpriteSource* Source() const { return source.get(); }

private:
    std::shared_ptr<SpriteSource> source;
};

ENGINE_DECLARE_CODEC(Sprite);

} // namespace engine
