/*
 * Lists the wheel's prizes with their chances and opens and closes that list.
 * PanelChanceInfo::Init adds cards and button handlers without removing old ones, so a second call
 * would double them.
 */
#include "features/rewards/spinner/PanelChanceInfo.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace features {

REGISTER_COMPONENT(CardChanceInfoView)
REGISTER_COMPONENT(PanelChanceInfo)

void CardChanceInfoView::Init(const LuckySpinItemData& slice) {
    chanceText->SetText(fmt::format("{} %", slice.chance));
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(slice.rewardType);
    // Without a design entry the type's own name is the title, and the images stay as they are.
    if (!look) return titleText->SetText(EnumName(slice.rewardType));
    icon->SetSprite(look->icon);
    bgIcon->SetSprite(look->background);
    bgIcon->SetColor(look->rewardColor);
    titleText->SetKey(look->title);
}

void PanelChanceInfo::Init(const std::vector<LuckySpinItemData>& items) {
    for (const LuckySpinItemData& slice : items) {
        // Leaves out the slice that wins nothing, so the chances on show can add up to less than
        // the whole wheel.
        if (slice.rewardType != RewardType::TryAgain)
            cardTemplate.Instantiate<CardChanceInfoView>(cardPlace)->Init(slice);
    }
    openButton->onClick.Subscribe(this, [this] { popUp->SetActive(true); });
    for (const Ref<Button>& button : closeButtons)
        button->onClick.Subscribe(this, [this] { popUp->SetActive(false); });
}

void PanelChanceInfo::OnEnabled() {
    // A list left open is closed again when the panel next appears.
    popUp->SetActive(false);
}

} // namespace features
