/*
 * Runs through the templates as a routine: spawn one, let it settle, photograph it, leave it on
 * show, go on to the next. Each picture is taken on a clear background, encoded as PNG and stored
 * under the template's index. The camera's own colours are put back after each shot.
 */
#include "devtools/scripts/SnapShotManager.h"

#include "engine/core/Waits.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace devtools {

namespace {
constexpr float kSecondsToSettle = 0.5f;
constexpr float kSecondsOnShow = 2;
} // namespace

REGISTER_COMPONENT(SnapShotManager)

Task<> SnapShotManager::PhotographAll() {
    for (int currentIndex = 0; currentIndex < std::ssize(snapShotTemplates); ++currentIndex) {
        SpawnObject(snapShotTemplates[currentIndex]);
        // Gives the new object half a second of frames before it is photographed.
        co_await Seconds(kSecondsToSettle);
        TakeTransparentScreenshot(currentIndex);
        co_await Seconds(kSecondsOnShow);
    }
    Log::Info("All screenshots taken!");
}

void SnapShotManager::SpawnObject(const Prefab& subject) {
    // The previous subject goes first, so that two never stand at the spawn point as current
    // objects. The last one stays after the routine has ended.
    if (currentObject) currentObject->Destroy();
    currentObject = subject.Instantiate(spawnPoint->Position(), kNoRotation);
}

void SnapShotManager::TakeTransparentScreenshot(int index) {
    if (!screenShotCamera) return Log::Warning("[SnapShotManager] screenShotCamera is null, cannot take screenshot");
    // An exception from the capture, the encoding or the file ends here as a warning, so
    // PhotographAll goes on with the next template.
    try {
        const Bitmap picture = CaptureOnClear();
        if (picture.IsEmpty()) return Log::Warning("[SnapShotManager] Failed to create RenderTexture");
        // The name depends on the index alone, so a template's picture has the same name in each
        // run.
        const std::string name = fmt::format("screenshot_{}.png", index);
        const std::string png = picture.EncodePng();
        Device().files->Replace(name, png);
        Log::Info(fmt::format("Transparent Screenshot saved at: {}, Size: {} KB", Device().files->PathOf(name),
                              png.size() / 1024));
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[SnapShotManager] TakeTransparentScreenshot failed: {}", error.what()));
    }
}

Bitmap SnapShotManager::CaptureOnClear() {
    Camera& camera = *screenShotCamera;
    const Color sky = std::exchange(camera.backgroundColor, Color::Clear());
    const std::optional<Color> horizon = std::exchange(camera.horizonColor, std::nullopt);
    // Runs on leaving the method, also when Capture throws, so the camera does not keep the clear
    // background.
    const Finally restore([&] {
        camera.backgroundColor = sky;
        camera.horizonColor = horizon;
    });
    Bitmap picture = camera.Capture(imageWidth, imageHeight);
    // Drawing over a clear background leaves colours multiplied by their alpha, whereas PNG
    // expects them unmultiplied. A half transparent white of (0.5, 0.5, 0.5, 0.5) becomes (1, 1,
    // 1, 0.5); without this step soft edges would look dark.
    picture.UnpremultiplyAlpha();
    return picture;
}

} // namespace devtools
