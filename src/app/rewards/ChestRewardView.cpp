#include "app/rewards/ChestRewardView.h"

#include "app/rewards/ChestIconView.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "engine/ui/Text.h"

namespace app {

REGISTER_COMPONENT(ChestRewardView)

void ChestRewardView::InitView() {
    root->SetActive(true);
}

void ChestRewardView::UpdateView(ChestType chestType, bool isAvailable) {
    root->SetActive(true);
    // The icon is filled even for a locked chest; the last line of this method then hides it.
    chestIconView->UpdateView(chestType);
    chestTitleText->SetText(isAvailable ? LocalizeOrKey(GetChestNameByType(chestType)) : "???");
    lockedChestView->SetActive(!isAvailable);
    fullSlotsNote->SetActive(!isAvailable);
    chestIconView->SetActive(isAvailable);
}

std::string ChestRewardView::GetChestNameByType(ChestType chestType) {
    // The result may be null for a type without a definition, hence the empty key.
    const ChestData* chest = AppData::Instance()->chestResources->Get(chestType);
    return chest ? chest->chestName : "";
}

} // namespace app
