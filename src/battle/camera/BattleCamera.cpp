#include "battle/camera/BattleCamera.h"

#include "battle/BattleLesson.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/hall/MainHall.h"
#include "data/records/RunningBattle.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"

namespace battle {

using CameraEvent = GameplayCameraCompositionEvent;

REGISTER_COMPONENT(BattleCamera)

Ref<Camera> BattleCamera::MainCamera() const {
    if (mainCamera) return mainCamera;
    return Camera::Main();
}

Ref<CameraController> BattleCamera::Controller() const {
    return MainCamera()->GetComponent<CameraController>();
}

bool BattleCamera::UsesCompositions() const {
    return gameplayCameraCompositionConfig && !IsTutorialBattle();
}

void BattleCamera::FrameMainHall() {
    const Ref<MainHall> hall = LevelManager::Instance()->MainHall();
    if (const auto lesson = BattleLesson::Running())
        return Controller()->Init(hall, lesson->GetPlacementCameraOverride());
    const GameplayCameraCompositionSettings* opening =
        gameplayCameraCompositionConfig ? gameplayCameraCompositionConfig->GetComposition(CameraEvent::InitialMainHall)
                                        : nullptr;
    if (!opening || !opening->enabled) return Controller()->Init(hall);

    Controller()->Init(hall, {}, false, !opening->ControlsOrthographicSize(), opening->StartingOrthographicSize());
    Compose(CameraEvent::InitialMainHall, hall->Position());
}

void BattleCamera::Focus(CameraEvent event, Vec3 position) {
    if (!UsesCompositions()) return;
    Controller()->KeepOwnView();
    Compose(event, position);
}

void BattleCamera::LookAt(CameraEvent event, Vec3 position) {
    const Vec3 place = Controller()->PlaceBeforeLook();
    Focus(event, position);
    Controller()->KeepPlaceBeforeLook(place);
}

void BattleCamera::Compose(CameraEvent event, Vec3 position) {
    if (gameplayCameraCompositionConfig) gameplayCameraCompositionConfig->Apply(Controller(), event, position);
}

void BattleCamera::ShowWholeBoard() {
    const auto lesson = BattleLesson::Running();
    if (Input::PointerHeld() || (lesson && lesson->IsInStep())) return;
    // The tutorial has no arrow that leads back to the entrance.
    if (!Controller()->IsFramed() && !IsTutorialBattle()) return;
    Compose(CameraEvent::AutomaticPlacement, Vec3(0));
}

void BattleCamera::FocusOnWaveIndicator(Vec3 position, Vec2 viewportDirection) {
    if (UsesCompositions())
        gameplayCameraCompositionConfig->Apply(Controller(), CameraEvent::WaveIndicator, position, viewportDirection);
    else
        Controller()->ApplyComposition(CameraComposition::DirectionalFocus(position, viewportDirection));
    Controller()->ComeBackHere();
}

void BattleCamera::FocusOnNewItem(Vec3 position, bool isExtraField, bool foundItsOwnPlace) {
    if (!UsesCompositions()) {
        if (foundItsOwnPlace) Controller()->ApplyComposition(CameraComposition::FocusPoint(position));
    } else if (isExtraField) {
        Focus(CameraEvent::ExtraFieldPlacement, position);
    } else if (foundItsOwnPlace) {
        Focus(CameraEvent::AutomaticPlacement, position);
    }
}

} // namespace battle
