#include "engine/render/model/SurfaceCoat.h"

#include "engine/render/Bitmap.h"
#include "engine/render/gl/GpuTexture.h"

#include <algorithm>
#include <bit>

namespace engine {
namespace {

constexpr int kMostMipLevels = 4;
/// With as many levels as the pictures have, so that one compiled shader does for both.
constexpr int kBlankSize = 1 << (kMostMipLevels - 1);

std::unique_ptr<gl::GpuTexture> UploadRepeating(Bitmap pixels) {
    if (pixels.IsEmpty()) pixels = Bitmap(kBlankSize, kBlankSize);
    const int evenHalvings = std::countr_zero(static_cast<unsigned>(pixels.Width() | pixels.Height()));
    const int levels = std::min(kMostMipLevels, evenHalvings + 1);
    auto texture = std::make_unique<gl::GpuTexture>(pixels.Width(), pixels.Height(), levels);
    texture->SetSampling(/*smooth=*/true, /*repeat=*/true);
    pixels.PremultiplyAlpha();
    for (int level = 0; level < levels; ++level) {
        if (level > 0) pixels = pixels.Halved();
        texture->Upload(pixels, 0, 0, level);
    }
    return texture;
}

} // namespace

SurfaceCoat::SurfaceCoat(Space space, std::array<Layer, kLayers> layers) : space(space), layers(std::move(layers)) {
    for (Layer& layer : this->layers) {
        if (!layer.picture) layer.color = Color::Clear();
    }
}

SurfaceCoat::~SurfaceCoat() = default;

gl::GpuTexture& SurfaceCoat::Gpu(size_t layer) const {
    std::unique_ptr<gl::GpuTexture>& texture = textures.at(layer);
    if (!texture || texture->IsStale()) texture = UploadRepeating(layers[layer].picture.ReadPixels());
    return *texture;
}

} // namespace engine
