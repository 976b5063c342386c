#include "battle/flow/savedrun/ChapterScreenshot.h"

#include "battle/board/LevelManager.h"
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
/// Drawing all of the board at once would take as long as the frame itself, so each frame draws one strip.
constexpr int kStrips = 4;
/// Around the tiles' centres, in cells.
constexpr float kMargin = 1.2f;

using Picture = std::shared_ptr<const Bitmap>;

/// The newest picture until it is on the disk.
RunState<Picture> unwritten;

/// The square of the world that a picture shows.
struct Framing {
    Vec3 middle;
    /// From the middle to an edge.
    float reach = 0;
};

Framing AroundBoard(const Camera& camera) {
    const auto& tiles = LevelManager::Instance()->Tiles();
    if (tiles.empty()) return {camera.GetTransform()->Position(), camera.orthographicSize};
    const View view = camera.GetView(1);
    Vec3 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    for (const Ref<Tile>& tile : tiles) {
        const Vec3 seen = view.ToViewSpace(tile->Position());
        low = glm::min(low, seen);
        high = glm::max(high, seen);
    }
    return {view.ToWorld({Vec2(low + high) / 2.0f, 0}), std::max(high.x - low.x, high.y - low.y) / 2 + kMargin};
}

/// Moves the camera for one strip of the picture, counted from below.
Bitmap CaptureStrip(Camera& camera, const Framing& framing, int strip) {
    const Ref<Transform> transform = camera.GetTransform();
    const Finally restore([&camera, transform, place = transform->Position(), size = camera.orthographicSize] {
        transform->SetPosition(place);
        camera.orthographicSize = size;
    });
    transform->SetPosition(framing.middle);
    camera.orthographicSize = framing.reach;
    return camera.CaptureRows(kSize, kSize, Vec2(strip, strip + 1) / float(kStrips));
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
        const Framing framing = AroundBoard(*camera);
        Bitmap picture(kSize, kSize);
        for (int strip = 0; strip < kStrips; ++strip) {
            co_await EndOfFrame(); // The first frame has the save to write.
            if (!camera) co_return;
            const Bitmap drawn = CaptureStrip(*camera, framing, strip);
            if (drawn.IsEmpty()) throw std::runtime_error("nothing was drawn");
            picture.Paste(drawn, 0, strip * drawn.Height());
        }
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
    if (const Ref<Camera> camera = Camera::Main()) camera->CaptureRows(kSize, kSize, {0, 1.0f / kStrips});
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
