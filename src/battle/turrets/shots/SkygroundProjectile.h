#pragma once

#include "battle/damage/shots/ContactShot.h"

namespace battle {

/// The sky guard's missile. A critical one does its doubled damage without being shown as critical.
class SkygroundProjectile : public ContactShot {
public:
    void Init(const BaseProjectileData& data) override;
};

} // namespace battle
