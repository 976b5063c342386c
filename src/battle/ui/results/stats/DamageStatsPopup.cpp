/*
 * Renders the statistics once each time the popup is shown, so the numbers stand still while it is
 * open; hiding it clears the panel's blocks for reuse.
 */
#include "battle/ui/results/stats/DamageStatsPopup.h"

#include "app/NavigationManager.h"
#include "battle/ui/results/stats/DamageStatsPanelView.h"
#include "engine/ui/controls/Button.h"

namespace battle {

REGISTER_COMPONENT(DamageStatsPopup)

void DamageStatsPopup::OnCreated() {
    okButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void DamageStatsPopup::Show(ScreenDataPtr) {
    panelView->Render(DamageStatsService::GetSnapshot());
}

void DamageStatsPopup::Hide() {
    panelView->Clear();
}

} // namespace battle
