#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Spare: gives its object its full size whenever it is enabled.
class ScaleOnSpawn : public Component {
public:
    void OnEnabled() override { GetTransform()->SetLocalScale(Vec3(1)); }
};

} // namespace battle
