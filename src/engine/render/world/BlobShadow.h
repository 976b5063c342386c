#pragma once

#include "engine/render/world/WorldRenderer.h"

namespace engine {

/// A soft, cool shadow under something that stands or flies.
class BlobShadow : public WorldRenderer {
public:
    void Draw(WorldPass& pass) const override;

    float radius = 0.4f;
    /// The world height to lie at, for something that leaves the ground; otherwise it lies at the object's own.
    std::optional<float> groundHeight;
    FIELDS(radius, groundHeight)
};

} // namespace engine
