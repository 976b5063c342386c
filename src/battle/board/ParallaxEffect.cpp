#include "battle/board/ParallaxEffect.h"

namespace battle {

REGISTER_COMPONENT(ParallaxEffect)

void ParallaxEffect::SetBackgroundSprites(const Sprite& sprite, Color tint) {
    for (const ParallaxLayer& layer : parallaxLayers) {
        layer.renderer->sprite = sprite;
        layer.renderer->color = tint.WithAlpha(layer.renderer->color.a);
        layer.renderer->SetEnabled(static_cast<bool>(sprite));
    }
}

void ParallaxEffect::OnLateFrame() {
    const Vec3 position = cameraTransform->Position();
    const Vec3 moved = position - std::exchange(lastCameraPosition, position);
    for (const ParallaxLayer& layer : parallaxLayers) {
        const Vec3 shift{moved.x * layer.multiplier.x, 0, moved.z * layer.multiplier.y};
        layer.target->SetPosition(layer.target->Position() + shift);
    }
}

} // namespace battle
