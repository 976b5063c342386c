#pragma once

#include "engine/render/world/SpriteRenderer.h"
#include "foundation/Prelude.h"

namespace battle {

struct ParallaxLayer {
    Ref<Transform> target;
    Ref<SpriteRenderer> renderer;
    /// The share of the camera's x and z movement that the target follows.
    Vec2 multiplier{0.1f};
    FIELDS(target, renderer, multiplier)
};

/// Lets the distant islands drift with the camera.
class ParallaxEffect : public Component {
public:
    void SetBackgroundSprites(const Sprite& sprite, Color tint);
    void OnFirstFrame() override { lastCameraPosition = cameraTransform->Position(); }
    void OnLateFrame() override;

private:
    Ref<Transform> cameraTransform;
    std::vector<ParallaxLayer> parallaxLayers;
    FIELDS(cameraTransform, parallaxLayers)

    Vec3 lastCameraPosition{0};
};

} // namespace battle
