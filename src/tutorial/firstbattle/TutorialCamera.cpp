#include "tutorial/firstbattle/TutorialCamera.h"

#include "battle/core/board/LevelManager.h"
#include "battle/core/board/TurretManager.h"
#include "battle/core/camera/CameraController.h"
#include "battle/core/hall/MainHall.h"
#include "battle/core/manager/GameManager.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Registry.h"

namespace tutorial {

using namespace battle;

namespace {

/// The part of the screen, in shares, that lies between the header and the guide.
constexpr Rect kOpenView{0.05f, 0.26f, 0.9f, 0.62f};

Ref<CameraController> GetCameraController() {
    return GameManager::IsExist() ? GameManager::Instance()->CameraController() : nullptr;
}

Ref<Transform> TransformOf(Ref<engine::SceneNode> node) {
    return node ? node->GetTransform() : nullptr;
}

} // namespace

REGISTER_COMPONENT(TutorialCamera)

void TutorialCamera::ApplySupplementalCameraComposition(const TutorialCameraCompositionSettings& settings,
                                                        Ref<Transform> target) {
    Leave(_activeSupplementalCameraComposition, true);
    _activeSupplementalCameraComposition.settings = settings;
    Apply(_activeSupplementalCameraComposition, target);
}

void TutorialCamera::ZoomOutOnceForExtraFieldSelection() const {
    const Ref<CameraController> camera = GetCameraController();
    if (!camera) return;
    camera->ZoomOnTarget(camera->CaptureComposition().OrthographicSize + Config().extraFieldSelectionZoomOutAmount);
}

void TutorialCamera::BringIntoView(Vec3 point) const {
    const Ref<CameraController> camera = GetCameraController();
    if (!camera || Input::TouchCount() > 0) return;
    const Vec2 place = Vec2(Camera::Main()->WorldToScreenPoint(point)) / Screen::Size();
    if (!kOpenView.Contains(place)) camera->MoveToTarget(point);
}

void TutorialCamera::Apply(Framing& framing, Ref<Transform> stepTarget) const {
    const TutorialCameraCompositionSettings& settings = framing.settings;
    const Ref<CameraController> camera = GetCameraController();
    if (!settings.enabled || !camera) return;

    if (settings.restoreOnExit) framing.snapshot = camera->CaptureComposition();
    const Ref<Transform> target = FindTarget(settings.targetSource, stepTarget);
    const Vec3 point = target ? target->Position() : settings.fixedWorldPosition;
    camera->ApplyComposition(settings.CreateComposition(point), settings.Transition());
}

void TutorialCamera::Leave(Framing& framing, bool restoreCamera) {
    const Framing left = std::exchange(framing, {});
    if (!restoreCamera || !left.snapshot) return;
    if (const Ref<CameraController> camera = GetCameraController())
        camera->ApplyComposition(left.snapshot->ToComposition(), left.settings.Transition());
}

Ref<Transform> TutorialCamera::FindTarget(TutorialCameraTargetSource source, Ref<Transform> stepTarget) const {
    switch (source) {
    case TutorialCameraTargetSource::StepTarget:
        return stepTarget;
    case TutorialCameraTargetSource::MainHall:
        return TransformOf(LevelManager::Instance()->MainHall());
    case TutorialCameraTargetSource::CurrentPlacingItem:
        return TransformOf(TurretManager::Instance()->currentPlacingTurret);
    case TutorialCameraTargetSource::MachineGun:
        return machineGun;
    default:
        return {};
    }
}

} // namespace tutorial
