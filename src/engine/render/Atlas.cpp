#include "engine/render/Atlas.h"

#include "engine/render/gl/GpuTexture.h"

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include <algorithm>

namespace engine {
namespace {

constexpr int kPageSize = 4096;
constexpr int64_t kPageArea = int64_t{kPageSize} * kPageSize;
/// The menu and a battle fill more than one.
constexpr int kFirstPages = 2;
constexpr int kMipLevels = 3;
/// Pictures are aligned to, and framed by, one pixel of the smallest mip level, so neighbours never bleed in.
constexpr int kCell = 1 << (kMipLevels - 1);
/// A backdrop would fill a shared page on its own.
constexpr int kLargestSharedArea = 1024 * 1024;

int FramedSize(int size) {
    return (size + kCell - 1) / kCell * kCell + 2 * kCell;
}

Bitmap Framed(const Bitmap& picture) {
    Bitmap framed(FramedSize(picture.Width()), FramedSize(picture.Height()));
    if (picture.IsEmpty()) return framed;
    for (int y = 0; y < framed.Height(); ++y) {
        const Pixel* row = &picture.At(0, std::clamp(y - kCell, 0, picture.Height() - 1));
        Pixel* const left = &framed.At(0, y);
        Pixel* const right = std::copy_n(row, picture.Width(), std::fill_n(left, kCell, row[0]));
        std::fill(right, left + framed.Width(), row[picture.Width() - 1]);
    }
    framed.PremultiplyAlpha();
    return framed;
}

} // namespace

struct Atlas::Page {
    struct Upload {
        Bitmap pixels;
        int x;
        int y;
    };

    Page(int width, int height) : width(width), height(height), nodes(width / kCell) {
        stbrp_init_target(&packer, width / kCell, height / kCell, nodes.data(), static_cast<int>(nodes.size()));
    }

    /// Takes the picture if there is room for it.
    bool TryPlace(Bitmap& framed) {
        stbrp_rect rect{};
        rect.w = static_cast<stbrp_coord>(framed.Width() / kCell);
        rect.h = static_cast<stbrp_coord>(framed.Height() / kCell);
        if (!stbrp_pack_rects(&packer, &rect, 1)) return false;
        usedArea += framed.Width() * framed.Height();
        uploads.push_back({std::move(framed), rect.x * kCell, rect.y * kCell});
        return true;
    }

    bool IsShared() const { return width == kPageSize && height == kPageSize; }

    int width;
    int height;
    int usedArea = 0;
    std::vector<stbrp_node> nodes;
    stbrp_context packer{};
    std::vector<Upload> uploads;
    std::unique_ptr<gl::GpuTexture> gpu;
};

Atlas& Atlas::Shared() {
    static Atlas atlas;
    return atlas;
}

Atlas::Atlas() = default;
Atlas::~Atlas() = default;

AtlasRegion Atlas::Add(const Bitmap& picture) {
    Bitmap framed = Framed(picture);
    const bool shared = picture.Width() * picture.Height() <= kLargestSharedArea &&
                        std::max(framed.Width(), framed.Height()) <= kPageSize;
    size_t index = shared ? 0 : pages.size();
    while (index < pages.size() && !pages[index]->TryPlace(framed))
        ++index;
    if (index == pages.size()) {
        pages.push_back(shared ? std::make_unique<Page>(kPageSize, kPageSize)
                               : std::make_unique<Page>(framed.Width(), framed.Height()));
        pages.back()->TryPlace(framed);
    }

    const Page& page = *pages[index];
    const auto width = static_cast<float>(page.width);
    const auto height = static_cast<float>(page.height);
    const Rect uv{(page.uploads.back().x + kCell) / width, (page.uploads.back().y + kCell) / height,
                  picture.Width() / width, picture.Height() / height};
    return {static_cast<int>(index), uv, generation};
}

void Atlas::Clear() {
    pages.clear();
    ++generation;
}

void Atlas::MakeRoom() {
    int sharedPages = 0;
    int64_t freeArea = 0;
    for (const auto& page : pages) {
        if (!page->IsShared()) continue;
        ++sharedPages;
        freeArea += kPageArea - page->usedArea;
    }
    for (; sharedPages < kFirstPages || freeArea < kPageArea / 3; ++sharedPages, freeArea += kPageArea) {
        pages.push_back(std::make_unique<Page>(kPageSize, kPageSize));
        Gpu(static_cast<int>(pages.size()) - 1);
    }
}

gl::GpuTexture& Atlas::Gpu(int index) {
    Page& page = *pages.at(index);
    if (!page.gpu) page.gpu = std::make_unique<gl::GpuTexture>(page.width, page.height, kMipLevels);
    for (Page::Upload& upload : page.uploads) {
        for (int level = 0; level < kMipLevels; ++level) {
            if (level > 0) upload.pixels = upload.pixels.Halved();
            page.gpu->Upload(upload.pixels, upload.x >> level, upload.y >> level, level);
        }
    }
    page.uploads.clear();
    return *page.gpu;
}

} // namespace engine
