#include "battle/camera/GameplayCameraCompositionConfig.h"

#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/hall/MainHall.h"

namespace battle {

bool GameplayCameraCompositionSettings::ControlsOrthographicSize() const {
    return overrideOrthographicSize || mode == CameraCompositionMode::ExactPose ||
           mode == CameraCompositionMode::WholeMap;
}

std::optional<float> GameplayCameraCompositionSettings::StartingOrthographicSize() const {
    return overrideStartingOrthographicSize ? std::optional(startingOrthographicSize) : std::nullopt;
}

CameraComposition GameplayCameraCompositionSettings::CreateComposition(Vec3 runtimeTarget,
                                                                       std::optional<Vec2> runtimeDirection) const {
    const bool wantsHall = targetSource == GameplayCameraTargetSource::MainHall && LevelManager::Instance();
    const Ref<MainHall> hall = wantsHall ? LevelManager::Instance()->MainHall() : nullptr;
    const Vec3 target = (hall ? hall->Position() : runtimeTarget) + targetOffset;
    const std::optional<float> size = overrideOrthographicSize ? std::optional(orthographicSize) : std::nullopt;
    const Vec2 direction =
        useRuntimeViewportDirection && runtimeDirection ? *runtimeDirection : configuredViewportDirection;

    switch (mode) {
    case CameraCompositionMode::WholeMap: {
        CameraComposition whole = CameraComposition::WholeMap(size, wholeMapViewportPadding);
        whole.WorldPosition = targetOffset;
        whole.widensToFit = wholeMapWidensToFit;
        return whole;
    }
    case CameraCompositionMode::ExactPose:
        return CameraComposition::ExactPose(cameraPosition, cameraEulerAngles, orthographicSize);
    case CameraCompositionMode::DirectionalFocus:
        return CameraComposition::DirectionalFocus(target, direction, size);
    default:
        return CameraComposition::FocusPoint(target, size);
    }
}

const GameplayCameraCompositionSettings*
GameplayCameraCompositionConfig::GetComposition(GameplayCameraCompositionEvent event) const {
    using enum GameplayCameraCompositionEvent;
    switch (event) {
    case InitialMainHall:
        return &initialMainHall;
    case SelectedTurret:
        return &selectedTurret;
    case SelectedExtraRange:
        return &selectedExtraRange;
    case WavePreview:
        return &wavePreview;
    case WaveIndicator:
        return &waveIndicator;
    case AutomaticPlacement:
        return &automaticPlacement;
    case ExtraFieldPlacement:
        return &extraFieldPlacement;
    }
    return nullptr;
}

bool GameplayCameraCompositionConfig::Apply(Ref<CameraController> camera, GameplayCameraCompositionEvent event,
                                            Vec3 runtimeTarget, std::optional<Vec2> runtimeDirection) const {
    const GameplayCameraCompositionSettings* settings = GetComposition(event);
    if (!camera || !settings || !settings->enabled) return false;
    camera->ApplyComposition(settings->CreateComposition(runtimeTarget, runtimeDirection), settings->Transition(),
                             settings->moveInstantly);
    return true;
}

} // namespace battle
