#include "battle/turrets/items/TileColorController.h"

#include "engine/render/model/MeshRenderer.h"

namespace battle {

REGISTER_COMPONENT(TileColorController)

void TileColorController::UpdateColor(Color color) {
    meshRenderer->color = color;
}

} // namespace battle
