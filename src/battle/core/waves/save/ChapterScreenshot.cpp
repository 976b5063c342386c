#include "battle/core/waves/save/ChapterScreenshot.h"

#include "battle/core/board/LevelManager.h"
#include "engine/Application.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace battle {

namespace {

constexpr int kSize = 512;
/// Around the tiles' centres, in cells.
constexpr float kMargin = 1.2f;

/// Moves the camera for one picture, so that the board fills the square.
Bitmap PictureOfBoard(Camera& camera) {
    const auto& tiles = LevelManager::Instance()->Tiles();
    if (tiles.empty()) return camera.Capture(kSize, kSize);
    const View view = camera.GetView(1);
    Vec3 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    for (const Ref<Tile>& tile : tiles) {
        const Vec3 seen = view.ToViewSpace(tile->Position());
        low = glm::min(low, seen);
        high = glm::max(high, seen);
    }

    const Ref<Transform> transform = camera.GetTransform();
    const Finally restore([&camera, transform, place = transform->Position(), size = camera.orthographicSize] {
        transform->SetPosition(place);
        camera.orthographicSize = size;
    });
    transform->SetPosition(view.ToWorld({Vec2(low + high) / 2.0f, 0}));
    camera.orthographicSize = std::max(high.x - low.x, high.y - low.y) / 2 + kMargin;
    return camera.Capture(kSize, kSize);
}

Task<> TakeScreenshot() {
    co_await EndOfFrame();
    const Ref<Camera> camera = Camera::Main();
    if (!camera) co_return BetterDebug::LogWarning("[ChapterScreenshot] There is no main camera to capture.");

    try {
        const Bitmap picture = PictureOfBoard(*camera);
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
