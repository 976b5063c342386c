/*
 * Packs framed pictures into a fixed set of layers in memory, and copies them to the device when
 * Gpu is called. Place first tries the layers used since the scene began, then empties the one
 * unused for longest. A single rising generation number tells which regions still hold, so a
 * region has to pass Keep before it is drawn. Keep also marks the layer as used in this frame,
 * which protects it from being emptied until the next.
 */
#include "engine/render/Atlas.h"

#include "engine/core/Time.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/GpuTexture.h"

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include <algorithm>

namespace engine {
namespace {

/// Small, so that few pictures are driven out at a time; but art as wide as the screen, 1080, fits in.
constexpr int kLayerSize = 1088;
/// As much as a scene needs: 87 MB on the device.
constexpr int kLayers = 14;
constexpr int kMipLevels = 3;
/// Pictures are aligned to, and framed by, one pixel of the smallest mip level, so neighbours never bleed in.
constexpr int kCell = 1 << (kMipLevels - 1);
constexpr int64_t kNever = -1;

// Rounds up to whole cells and adds one cell on either side: 5 becomes 8 + 8 = 16, and 1080
// becomes 1088, exactly a layer.
int FramedSize(int size) {
    return (size + kCell - 1) / kCell * kCell + 2 * kCell;
}

Bitmap Framed(const Bitmap& picture) {
    Bitmap framed(FramedSize(picture.Width()), FramedSize(picture.Height()));
    if (picture.IsEmpty()) return framed;
    for (int y = 0; y < framed.Height(); ++y) {
        const Pixel* row = &picture.At(0, std::clamp(y - kCell, 0, picture.Height() - 1));
        Pixel* const left = &framed.At(0, y);
        // The frame repeats the edge pixels, and the right side also fills what rounding added: a
        // width of 5 gets 4 pixels on the left and 7 on the right.
        Pixel* const right = std::copy_n(row, picture.Width(), std::fill_n(left, kCell, row[0]));
        std::fill(right, left + framed.Width(), row[picture.Width() - 1]);
    }
    // Done before any halving, so that the colour of transparent pixels does not seep into the
    // smaller levels.
    framed.PremultiplyAlpha();
    return framed;
}

} // namespace

struct Atlas::Layer {
    struct Upload {
        Bitmap pixels;
        int x;
        int y;
    };

    // The packer counts in cells, not pixels, which keeps every position a multiple of kCell. It
    // holds pointers into nodes and into itself, so a layer must stay where it was built.
    Layer(int index, int generation) : index(index), generation(generation), nodes(kLayerSize / kCell) {
        stbrp_init_target(&packer, kLayerSize / kCell, kLayerSize / kCell, nodes.data(),
                          static_cast<int>(nodes.size()));
    }

    /// Takes the picture if there is room for it.
    bool TryPlace(Bitmap& framed) {
        stbrp_rect rect{};
        rect.w = static_cast<stbrp_coord>(framed.Width() / kCell);
        rect.h = static_cast<stbrp_coord>(framed.Height() / kCell);
        if (!stbrp_pack_rects(&packer, &rect, 1)) return false;
        lastUse = Time::Frame();
        uploads.push_back({std::move(framed), rect.x * kCell, rect.y * kCell});
        return true;
    }

    int index;
    /// Regions of an earlier one are void.
    int generation;
    int64_t lastUse = kNever;
    std::vector<stbrp_node> nodes;
    stbrp_context packer{};
    std::vector<Upload> uploads;
};

Atlas& Atlas::Shared() {
    static Atlas atlas;
    return atlas;
}

Atlas::Atlas() {
    Clear();
}

Atlas::~Atlas() = default;

AtlasRegion Atlas::Add(Bitmap picture) {
    Bitmap framed = Framed(picture);
    const bool fits = std::max(framed.Width(), framed.Height()) <= kLayerSize;
    const Layer* layer = fits ? Place(framed) : nullptr;
    // Generation 0 makes the texture of an oversized picture hold for good; one that merely found
    // no room expires with the next scene.
    if (!layer) return {.generation = fits ? generation : 0, .texture = Texture::Create(std::move(picture))};

    constexpr float kSize = kLayerSize;
    const Layer::Upload& placed = layer->uploads.back();
    // Leaves the frame out, so that drawing covers just the picture.
    const Rect uv{(placed.x + kCell) / kSize, (placed.y + kCell) / kSize, picture.Width() / kSize,
                  picture.Height() / kSize};
    return {layer->index, uv, generation};
}

/// Null if the picture finds no room.
Atlas::Layer* Atlas::Place(Bitmap& framed) {
    // Layers from before this scene are not topped up, so that they can be emptied whole. Unused
    // ones are passed over too and get picked below, as kNever is the lowest value.
    for (const auto& layer : layers)
        if (layer->lastUse >= sceneStart && layer->TryPlace(framed)) return layer.get();

    auto& oldest = *std::ranges::min_element(layers, {}, [](const auto& layer) { return layer->lastUse; });
    // If even the oldest layer was used in this frame, emptying any would take away pictures still
    // being drawn.
    if (oldest->lastUse == Time::Frame()) return nullptr;
    // Regions of the old layer now carry a lower generation than the new one and fail in Keep;
    // those of other layers are unaffected.
    oldest = std::make_unique<Layer>(oldest->index, ++generation);
    // Cannot fail, as the layer is empty and Add has checked the size.
    oldest->TryPlace(framed);
    return oldest.get();
}

bool Atlas::Keep(const AtlasRegion& region) {
    if (region.texture) return region.generation == 0 || region.generation >= sceneGeneration;
    Layer& layer = *layers[region.layer];
    if (region.generation < layer.generation) return false;
    layer.lastUse = Time::Frame();
    return true;
}

void Atlas::BeginScene() {
    sceneStart = Time::Frame();
    sceneGeneration = ++generation;
    Gpu();
}

bool Atlas::HasRoomToSpare() const {
    const auto isOld = [this](const auto& layer) { return layer->lastUse < sceneStart; };
    // One old layer is not enough, since the next picture that finds no room may claim it.
    return std::ranges::count_if(layers, isOld) > 1;
}

void Atlas::Clear() {
    layers.clear();
    sceneGeneration = ++generation;
    for (int index = 0; index < kLayers; ++index)
        layers.push_back(std::make_unique<Layer>(index, generation));
    sceneStart = 0;
    gpu.reset();
}

gl::GpuTexture& Atlas::Gpu() {
    if (!gpu) gpu = std::make_unique<gl::GpuTexture>(kLayerSize, kLayerSize, kMipLevels, kLayers);
    for (const auto& layer : layers) {
        for (Layer::Upload& upload : layer->uploads) {
            for (int level = 0; level < kMipLevels; ++level) {
                if (level > 0) upload.pixels = upload.pixels.Halved();
                // The shifts are exact because positions are multiples of 4: x = 12 becomes 6,
                // then 3.
                gpu->Upload(upload.pixels, upload.x >> level, upload.y >> level, level, layer->index);
            }
        }
        layer->uploads.clear();
    }
    return *gpu;
}

} // namespace engine
