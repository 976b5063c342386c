#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Prefab.h"

namespace engine {

/// Plays a 3D template on a picture, like a looping film. The template holds its own camera; it is built far from
/// the scene's world and runs on real time. A stage shows on the `Image` of its own object, if that has one.
class TemplateStage : public Component {
public:
    /// Replaces what is playing.
    void Play(const Prefab& stageTemplate);
    void Stop();
    /// So that the first frame of a film does not stop the game.
    void Rehearse(const Prefab& stageTemplate);
    bool IsPlaying() const { return static_cast<bool>(stage); }
    /// The live picture; it is the same one for every template.
    const Sprite& Picture();

    void OnEnabled() override;
    void OnDisabled() override;

    Vec2i resolution{640, 400};

private:
    /// What it plays whenever it is enabled.
    Prefab shown;
    FIELDS(shown, resolution)

    Sprite picture;
    Ref<SceneObject> stage;
};

} // namespace engine
