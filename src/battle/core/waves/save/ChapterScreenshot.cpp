#include "battle/core/waves/save/ChapterScreenshot.h"

#include "battle/core/board/LevelManager.h"
#include "engine/Application.h"
#include "engine/core/RunState.h"
#include "engine/core/Worker.h"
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

using Picture = std::shared_ptr<const Bitmap>;

/// The newest picture until it is on the disk.
RunState<Picture> unwritten;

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

void WarnOfFailure(const std::exception& error) {
    BetterDebug::LogWarning(fmt::format("[ChapterScreenshot] CaptureScreenshot failed: {}", error.what()));
}

void ReportWriting(std::exception_ptr error) {
    try {
        if (error) std::rethrow_exception(error);
        BetterDebug::Log("Screenshot saved to: " + ChapterScreenshot::imagePass());
    } catch (const std::exception& failure) {
        WarnOfFailure(failure);
    }
}

/// Encoding takes far longer than a frame, so it is the worker's. That writes in order, also when the game closes.
void WriteOnWorker(Picture picture) {
    *unwritten = picture;
    const auto write = [files = Device().files, picture] {
        files->Replace(ChapterScreenshot::fileName, picture->EncodePng());
    };
    Worker::Post(write, [picture](std::exception_ptr error) {
        if (*unwritten == picture) unwritten->reset();
        ReportWriting(error);
    });
}

Task<> TakeScreenshot() {
    co_await EndOfFrame();
    const Ref<Camera> camera = Camera::Main();
    if (!camera) co_return BetterDebug::LogWarning("[ChapterScreenshot] There is no main camera to capture.");

    try {
        Bitmap picture = PictureOfBoard(*camera);
        if (picture.IsEmpty()) throw std::runtime_error("nothing was drawn");
        WriteOnWorker(std::make_shared<const Bitmap>(std::move(picture)));
    } catch (const std::exception& error) {
        WarnOfFailure(error);
    }
}

Sprite SpriteOf(const Bitmap& picture) {
    return Sprite::FromTexture(std::make_shared<Texture>(picture.Width(), picture.Height(), picture));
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

void ChapterScreenshot::Prepare() {
    if (const Ref<Camera> camera = Camera::Main()) camera->Capture(kSize, kSize);
}

void ChapterScreenshot::CaptureScreenshot() {
    StartDetached(TakeScreenshot());
}

Sprite ChapterScreenshot::LoadedSprite() {
    if (*unwritten) return SpriteOf(**unwritten);
    const std::optional<std::string> bytes = ReadPicture();
    if (!bytes) {
        BetterDebug::LogWarning("Invalid path or file not found: " + imagePass());
        return {};
    }
    const std::optional<Bitmap> picture = Bitmap::Decode(*bytes);
    if (!picture) {
        BetterDebug::LogError("Failed to load image data.");
        return {};
    }
    return SpriteOf(*picture);
}

} // namespace battle
