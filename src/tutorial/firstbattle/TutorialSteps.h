#pragma once

#include "engine/core/Enum.h"
#include "foundation/Prelude.h"

namespace tutorial {

ENUM(TutorialSteps, None = 0, MachineGun = 1, WaveStart = 2, MakePath = 3, ExtraField = 4, UpgradeTurret = 5,
     UseBombOnBoss = 6)

} // namespace tutorial
