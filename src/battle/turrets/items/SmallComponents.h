#pragma once

#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
}

namespace battle {

/// Gives its object its full size whenever it is enabled.
class ScaleOnSpawn : public Component {
public:
    void OnEnabled() override { GetTransform()->SetLocalScale(Vec3(1)); }
};

/// Tints a tile.
class TileColorController : public Component {
public:
    void UpdateColor(Color color);
    Vec2 GetPosition() const { return Vec2(GetTransform()->Position()); }

private:
    Ref<MeshRenderer> meshRenderer;
    FIELDS(meshRenderer)
};

} // namespace battle
