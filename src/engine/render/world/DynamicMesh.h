#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// Unlit, two-sided triangles with a colour at each corner, in the object's space. Code may rewrite them every frame.
class DynamicMesh : public WorldRenderer {
public:
    void Draw(WorldPass& pass) const override;

    std::vector<Vertex3D> vertices;
    std::vector<uint16_t> triangles;
    Sprite sprite;
    FIELDS(sprite)
};

} // namespace engine
