#include "menu/guide/BossInfoPopup.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/design/enemies/BossResources.h"
#include "engine/ui/controls/Button.h"
#include "menu/guide/OpponentView.h"

namespace menu {

REGISTER_COMPONENT(BossInfoPopup)

void BossInfoPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void BossInfoPopup::UpdateView(BossType bossType) {
    const BossData* boss = AppData::Instance()->GetBossDataByType(bossType);
    if (!boss) return BetterDebug::LogError(fmt::format("No definition of the boss {}", bossType));
    opponentView->UpdateView(
        {boss->bossName, boss->bossDescription, boss->bossIcon, boss->bossClass, boss->objectTemplate});
}

} // namespace menu
