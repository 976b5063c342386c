#pragma once

#include "battle/camera/GameplayCameraCompositionConfig.h"
#include "foundation/Prelude.h"

namespace engine {
class Camera;
}

namespace battle {

/// Decides how the camera frames each moment of a battle. The tutorial keeps to plain moves of its own.
class BattleCamera : public Component {
public:
    Ref<Camera> MainCamera() const;
    Ref<CameraController> Controller() const;

    void FrameMainHall();
    /// Shows something for a while: after the next card the player has his own view again. Nothing in the tutorial, or
    /// without a configuration.
    void Focus(GameplayCameraCompositionEvent event, Vec3 position);
    /// The same for what he has selected, and the board glides back by itself.
    void LookAt(GameplayCameraCompositionEvent event, Vec3 position);
    /// Shows it for good, in the tutorial too.
    void Compose(GameplayCameraCompositionEvent event, Vec3 position);
    /// Brings a board that was moved aside back, unless a finger or the tutorial holds the view, or the player has
    /// chosen his own.
    void ShowWholeBoard();
    void FocusOnWaveIndicator(Vec3 position, Vec2 viewportDirection);
    void FocusOnNewItem(Vec3 position, bool isExtraField, bool foundItsOwnPlace);

private:
    bool UsesCompositions() const;

    OptionalRef<Camera> mainCamera;
    Asset<GameplayCameraCompositionConfig> gameplayCameraCompositionConfig;
    FIELDS(mainCamera, gameplayCameraCompositionConfig)
};

} // namespace battle
