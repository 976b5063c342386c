/*
 * Keeps a picture in memory and copies it to the device on demand. Edits only raise a flag; Gpu
 * does the creating and uploading, so many edits between two draws cost one upload.
 */
#include "engine/render/Texture.h"

#include "engine/render/gl/GpuTexture.h"

#include <algorithm>

namespace engine {

std::shared_ptr<Texture> Texture::Create(int width, int height, Pixel fill) {
    return Create(Bitmap(width, height, fill));
}

std::shared_ptr<Texture> Texture::Create(Bitmap pixels) {
    // Empty pixels are the mark of a render target, so an ordinary texture needs at least one.
    if (pixels.IsEmpty()) pixels = Bitmap(1, 1);
    const int width = pixels.Width();
    const int height = pixels.Height();
    return std::make_shared<Texture>(width, height, std::move(pixels));
}

std::shared_ptr<Texture> Texture::CreateRenderTarget(int width, int height) {
    return std::make_shared<Texture>(std::max(width, 1), std::max(height, 1), Bitmap());
}

Texture::Texture(int width, int height, Bitmap pixels) : width(width), height(height), pixels(std::move(pixels)) {}

Texture::~Texture() = default;

Bitmap& Texture::EditPixels() {
    changed = true;
    return pixels;
}

void Texture::SetPixel(int x, int y, const Color& color) {
    if (x < 0 || y < 0 || x >= pixels.Width() || y >= pixels.Height()) return;
    EditPixels().At(x, y) = Pixel::From(color);
}

gl::GpuTexture& Texture::Gpu() {
    if (!gpu || gpu->IsStale()) {
        gpu = std::make_unique<gl::GpuTexture>(width, height, 1);
        changed = true;
    }
    if (changed) {
        // Works on a copy, since premultiplying the kept pixels would darken them again at each
        // upload. A render target starts from a blank bitmap instead.
        Bitmap premultiplied = IsRenderTarget() ? Bitmap(width, height) : pixels;
        premultiplied.PremultiplyAlpha();
        gpu->Upload(premultiplied, 0, 0, 0);
        // Sampling travels with an upload: a change to smooth or repeat waits for the next one.
        gpu->SetSampling(smooth, repeat);
        changed = false;
    }
    return *gpu;
}

} // namespace engine
