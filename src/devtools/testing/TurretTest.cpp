/*
 * On a key press, logs the stats found for the chosen type, or "no data", and then initializes the
 * tower in either case, with default-constructed data when the type has none.
 */
#include "devtools/testing/TurretTest.h"

#include "battle/turrets/towers/BaseTurret.h"
#include "data/AppData.h"
#include "devtools/console/Controls.h"

namespace devtools {

REGISTER_COMPONENT(TurretTest)

void TurretTest::OnFrame() {
    if (!WasTyped("p")) return;
    const std::shared_ptr<TurretItemData> design = AppData::Instance()->GetTurretItemDataByType(turretType);
    Log::Info(fmt::format("{}: {}", turretType, design ? ToJson(design->stats, JsonForm::Content).Dump() : "no data"));
    turret->Initialize(design ? *design : TurretItemData());
}

} // namespace devtools
