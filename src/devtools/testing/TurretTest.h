#pragma once

#include "data/enums/CardTypes.h"
#include "devtools/Prelude.h"

namespace battle {
class BaseTurret;
}

namespace devtools {

/// Gives a tower the design data of a type at each press of the key P.
class TurretTest : public Component {
public:
    void OnFrame() override;

private:
    Ref<battle::BaseTurret> turret;
    TurretType turretType = TurretType::None;
    FIELDS(turret, turretType)
};

} // namespace devtools
