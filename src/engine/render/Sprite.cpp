/*
 * Gives every sprite a shared source record and fills that record in late, in two separate steps.
 * Measuring finds out existence, size and borders without making any pixels, and runs once per
 * record. Region makes the pixels and places them in the shared atlas, and may do so again when
 * the atlas no longer keeps them. Named sprites find their record in a static map, while those
 * from a texture or bitmap get a new one with its size already set.
 */
#include "engine/render/Sprite.h"

#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/render/SpriteSource.h"
#include "engine/render/Texture.h"
#include "engine/render/model/Portrait.h"
#include "engine/scene/Prefab.h"

#include <fmt/core.h>
#include <pugixml.hpp>

#include <fstream>
#include <sstream>
#include <unordered_map>

namespace engine {
namespace {

using Kind = SpriteSource::Kind;

constexpr std::string_view kPortraitPrefix = "model:";
constexpr float kPortraitSize = 256;
constexpr Pixel kMissingColor{255, 0, 255, 255};

std::string ArtFile(const SpriteSource& source) {
    return fmt::format("art/{}.svg", source.name);
}

Prefab PortraitTemplate(const SpriteSource& source) {
    return Prefab(source.name.substr(kPortraitPrefix.size()));
}

// A missing file leaves the size and borders at zero. Text that does not parse as an svg still
// counts as existing: pugixml's null nodes read as 0, so it ends in the size report below.
void MeasureArt(SpriteSource& source) {
    const std::optional<std::string> text = Content::Read(ArtFile(source));
    source.exists = text.has_value();
    if (!text) return;
    pugi::xml_document document;
    document.load_string(text->c_str());
    const pugi::xml_node root = document.child("svg");
    source.size = {root.attribute("width").as_float(), root.attribute("height").as_float()};
    if (source.size.x <= 0 || source.size.y <= 0)
        Content::ReportProblem(ArtFile(source), 1, "the svg element needs a width and a height");

    std::vector<float> slice;
    // A word without a numeric value becomes 0 and keeps its place, so "8 x 8 8" gives left 8, top
    // 0, right 8, bottom 8.
    for (std::string_view number : Split(root.attribute("data-slice").value(), " "))
        slice.push_back(static_cast<float>(ParseNumber(number).value_or(0)));
    if (slice.size() == 4) source.borders = {slice[0], slice[1], slice[2], slice[3]};
    if (slice.size() != 4 && !slice.empty())
        Content::ReportProblem(ArtFile(source), 1, "data-slice takes four numbers: left top right bottom");
}

const SpriteSource& Measured(SpriteSource& source) {
    // The flag goes up before the work, so a failed measurement is not repeated and its problem is
    // reported once. Texture and Pixels sources pass straight through, with the size from their
    // factory and exists at its default of true.
    if (std::exchange(source.measured, true)) return source;
    if (source.kind == Kind::Art) MeasureArt(source);
    if (source.kind == Kind::Portrait) {
        source.exists = PortraitTemplate(source).Exists();
        source.size = Vec2(kPortraitSize);
    }
    return source;
}

Bitmap ReadBakedArt(const SpriteSource& source) {
    std::ostringstream bytes;
    // A file that cannot be opened adds no bytes, which leaves the verdict to Decode below.
    bytes << std::ifstream(Content::BakedFolder() / "art" / (source.name + ".png"), std::ios::binary).rdbuf();
    if (std::optional<Bitmap> picture = Bitmap::Decode(bytes.view())) return std::move(*picture);
    Content::ReportProblem(ArtFile(source), 1, "the picture is missing, or has not been baked by a build");
    return {1, 1, kMissingColor};
}

Bitmap PixelsOf(const SpriteSource& source) {
    if (source.kind == Kind::Art) return ReadBakedArt(source);
    if (source.kind == Kind::Portrait) return Portrait::Render(PortraitTemplate(source));
    return source.texture ? source.texture->Pixels() : source.pixels;
}

} // namespace

const AtlasRegion& SpriteSource::Region() {
    Atlas& atlas = Atlas::Shared();
    // The atlas decides whether an earlier place still holds; if not, the pixels are made afresh.
    // The returned reference points into this source, so a later call can change what it shows.
    if (region && atlas.Keep(*region)) return *region;
    // A blank stands in while the pixels are made, in case a portrait's template shows that very portrait.
    region = AtlasRegion{.uv = {}, .generation = atlas.Generation()};
    // PixelsOf runs before the assignment, so a nested call for this same source meets the blank,
    // and the real region then replaces it.
    region = atlas.Add(PixelsOf(*this));
    return *region;
}

Sprite::Sprite(std::string_view name) {
    if (name.empty()) return;
    static std::unordered_map<std::string, std::shared_ptr<SpriteSource>> named;
    // A reference into the map, so filling it below also fills the entry. Two sprites named
    // "icons/coin" thus hold the same pointer and compare equal, and the map keeps the record
    // alive after both are gone.
    std::shared_ptr<SpriteSource>& shared = named[std::string(name)];
    if (!shared) {
        shared = std::make_shared<SpriteSource>();
        shared->kind = name.starts_with(kPortraitPrefix) ? Kind::Portrait : Kind::Art;
        shared->name = name;
    }
    source = shared;
}

Sprite Sprite::FromTexture(std::shared_ptr<Texture> texture) {
    Sprite sprite;
    if (!texture) return sprite;
    sprite.source = std::make_shared<SpriteSource>();
    sprite.source->kind = Kind::Texture;
    sprite.source->name = texture->name;
    sprite.source->size = {texture->Width(), texture->Height()};
    // This has to read the pointer before it is moved away below.
    sprite.source->region = AtlasRegion{.texture = texture};
    sprite.source->texture = std::move(texture);
    return sprite;
}

Sprite Sprite::FromBitmap(Bitmap pixels, std::string name) {
    Sprite sprite;
    sprite.source = std::make_shared<SpriteSource>();
    sprite.source->kind = Kind::Pixels;
    sprite.source->name = std::move(name);
    // Measured before the move, which may leave the bitmap empty.
    sprite.source->size = {pixels.Width(), pixels.Height()};
    sprite.source->pixels = std::move(pixels);
    return sprite;
}

const std::string& Sprite::Name() const {
    static const std::string none;
    return source ? source->name : none;
}

bool Sprite::Exists() const {
    return source && Measured(*source).exists;
}

Vec2 Sprite::Size() const {
    return source ? Measured(*source).size : Vec2(0);
}

SliceBorders Sprite::Borders() const {
    return source ? Measured(*source).borders : SliceBorders();
}

std::shared_ptr<Texture> Sprite::GetTexture() const {
    return source ? source->texture : nullptr;
}

Bitmap Sprite::ReadPixels() const {
    return source ? PixelsOf(*source) : Bitmap();
}

void Codec<Sprite>::Read(Sprite& sprite, const Json& json, FieldReader& reader) {
    if (!reader.IsContent()) return; // Outside data never chooses which file is read.
    sprite = json.IsNull() ? Sprite() : Sprite(json.AsString());
    // Exists measures the source, so a wrong name fails while loading and not at the first draw.
    // The sprite has already been assigned when this throws.
    if (sprite && !sprite.Exists()) throw JsonError(fmt::format("there is no picture \"{}\"", sprite.Name()));
}

Json Codec<Sprite>::Write(const Sprite& sprite, JsonForm) {
    return sprite.Name();
}

} // namespace engine
