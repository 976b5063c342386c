/*
 * Adds the triangles to the pass's flat list for this order; the transform is set after Flat,
 * which resets it.
 */
#include "engine/render/world/DynamicMesh.h"

#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(DynamicMesh)

void DynamicMesh::Draw(WorldPass& pass) const {
    DrawList& list = pass.Flat(Order(), additive);
    list.SetTransform(GetTransform()->LocalToWorld());
    list.AddTriangles(sprite, vertices, triangles, color);
}

} // namespace engine
