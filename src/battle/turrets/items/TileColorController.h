#pragma once

#include "engine/core/Color.h"
#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
}

namespace battle {

/// Spare: tints a tile.
class TileColorController : public Component {
public:
    void UpdateColor(Color color);
    Vec2 GetPosition() const { return Vec2(GetTransform()->Position()); }

private:
    Ref<MeshRenderer> meshRenderer;
    FIELDS(meshRenderer)
};

} // namespace battle
