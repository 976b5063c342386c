/*
 * Tints the marker by whether the spot is allowed, and keeps that answer for LastState.
 */
#include "battle/turrets/items/detectors/PlacementMarker.h"

#include "engine/render/world/WorldRenderer.h"

namespace battle {

REGISTER_COMPONENT(PlacementMarker)

void PlacementMarker::UpdateVisuals(bool state) {
    lastState = state;
    meshRenderer->color = state ? placableMaterial : nonePlacableMaterial;
}

} // namespace battle
