#include "battle/core/waves/save/ChapterScreenshot.h"

#include "engine/Application.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace battle {

namespace {

constexpr int kSize = 512;

Task<> TakeScreenshot() {
    co_await EndOfFrame();
    const Ref<Camera> camera = Camera::Main();
    if (!camera) co_return BetterDebug::LogWarning("[ChapterScreenshot] There is no main camera to capture.");

    try {
        const Bitmap picture = camera->Capture(kSize, kSize);
        if (picture.IsEmpty()) throw std::runtime_error("nothing was drawn");
        Device().files->Replace(ChapterScreenshot::fileName, picture.EncodePng());
        BetterDebug::Log("Screenshot saved to: " + ChapterScreenshot::imagePass());
    } catch (const std::exception& error) {
        BetterDebug::LogWarning(fmt::format("[ChapterScreenshot] CaptureScreenshot failed: {}", error.what()));
    }
}

std::optional<std::string> ReadPicture() {
    try {
        return Device().files->Read(ChapterScreenshot::fileName);
    } catch (const platform::FileError&) {
        return std::nullopt;
    }
}

} // namespace

std::string ChapterScreenshot::imagePass() {
    return Device().files->PathOf(fileName);
}

void ChapterScreenshot::CaptureScreenshot() {
    StartDetached(TakeScreenshot());
}

Sprite ChapterScreenshot::LoadedSprite() {
    const std::optional<std::string> bytes = ReadPicture();
    if (!bytes) {
        BetterDebug::LogWarning("Invalid path or file not found: " + imagePass());
        return {};
    }
    std::optional<Bitmap> picture = Bitmap::Decode(*bytes);
    if (!picture) {
        BetterDebug::LogError("Failed to load image data.");
        return {};
    }
    return Sprite::FromTexture(std::make_shared<Texture>(picture->Width(), picture->Height(), *picture));
}

} // namespace battle
