#include "engine/particles/ParticleImage.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Registry.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER_COMPONENT(ParticleImage)
REGISTER_ELEMENT(UIParticles, RectTransform, ParticleSystem, ParticleImage)

void ParticleImage::OnBound() {
    Graphic::OnBound();
    SetRaycastTarget(false);
    system = GetComponent<ParticleSystem>();
    if (system) system->MoveToCanvas();
}

void ParticleImage::Paint(DrawList& list, float alpha) {
    if (system) system->PaintFlat(list, Tint().WithAlpha(Tint().a * alpha));
}

} // namespace engine
