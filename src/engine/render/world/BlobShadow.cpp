/*
 * Hands the pass a shadow at the object's x and z, its radius scaled by the size of the world x
 * scale.
 */
#include "engine/render/world/BlobShadow.h"

#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(BlobShadow)

void BlobShadow::Draw(WorldPass& pass) const {
    Vec3 point = GetTransform()->Position();
    point.y = groundHeight.value_or(point.y);
    pass.AddBlobShadow(point, radius * glm::abs(GetTransform()->WorldScale().x), color.a);
}

} // namespace engine
