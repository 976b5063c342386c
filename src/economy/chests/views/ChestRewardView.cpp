#include "economy/chests/views/ChestRewardView.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "economy/chests/views/ChestIconView.h"
#include "engine/ui/Text.h"

namespace economy {

REGISTER_COMPONENT(ChestRewardView)

void ChestRewardView::InitView() {
    root->SetActive(true);
}

void ChestRewardView::UpdateView(ChestType chestType, bool isAvailable) {
    root->SetActive(true);
    chestIconView->UpdateView(chestType);
    chestTitleText->SetText(isAvailable ? app::LocalizeOrKey(GetChestNameByType(chestType)) : "???");
    lockedChestView->SetActive(!isAvailable);
    chestIconView->SetActive(isAvailable);
}

std::string ChestRewardView::GetChestNameByType(ChestType chestType) {
    const ChestData* chest = AppData::Instance()->chestResources->Get(chestType);
    // A type without a definition gives an empty name instead of dereferencing null.
    return chest ? chest->chestName : "";
}

} // namespace economy
