#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// Stays on one enemy for as long as it can, and fires a shell whenever it is loaded and aimed.
class CannonWeapon : public TurningWeapon {
public:
    void Action() override;
    void OnFrame() override;

private:
    std::vector<Ref<Transform>> barrels;
    Recoil barrelRecoil{{0, 0, 0.22f}, 0.26f, {0.12f, 0.03f, -0.12f}, 0.2f};
    FIELDS(barrels, barrelRecoil)
};

} // namespace battle
