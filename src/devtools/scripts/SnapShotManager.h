#pragma once

#include "devtools/Prelude.h"

namespace engine {
class Bitmap;
class Camera;
} // namespace engine

namespace devtools {

/// Photographs its templates one after the other, on a clear background, into the data folder.
class SnapShotManager : public Component {
public:
    /// A failure is only a warning.
    void TakeTransparentScreenshot(int index);

    void OnFirstFrame() override { StartRoutine(PhotographAll()); }

private:
    Task<> PhotographAll();
    void SpawnObject(const Prefab& subject);
    Bitmap CaptureOnClear();

    std::vector<Prefab> snapShotTemplates;
    OptionalRef<Camera> screenShotCamera;
    Ref<Transform> spawnPoint;
    int imageWidth = 512;
    int imageHeight = 512;
    FIELDS(snapShotTemplates, screenShotCamera, spawnPoint, imageWidth, imageHeight)

    Ref<SceneObject> currentObject;
};

} // namespace devtools
