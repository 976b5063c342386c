#pragma once

#include "battle/damage/DamageDto.h"
#include "foundation/Prelude.h"

namespace battle {

class Hitbox;

/// A patch of road that the electrical path ability makes live.
class ElectricalAoe : public Component {
public:
    void Init(float damage, float fireRate, const DamageSourceInfo& source = DamageSourceInfo::None);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<SceneObject> vfx;
    Ref<Hitbox> hitbox;
    FIELDS(vfx, hitbox)
};

} // namespace battle
