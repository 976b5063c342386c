#include "menu/shop/chests/ChestGachaInfoElementView.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/text/StringHelper.h"

namespace menu {

REGISTER_COMPONENT(ChestGachaInfoElementView)

void ChestGachaInfoElementView::UpdateView(const Reward& reward, bool showAmount, bool showChance) {
    rewardView->UpdateView(reward, showAmount);
    if (const RewardData* look = app::RewardView::GetRewardData(reward.rewardType)) {
        rewardIcon->SetColor(look->rewardColor);
        rewardNameText->SetText(Localize(look->title));
    }
    HandleChance(showChance, reward.chance);
}

void ChestGachaInfoElementView::HandleChance(bool showChance, float chance) {
    chance = std::clamp(chance, 0.0f, Reward::kCertain);
    rewardAmountText->SetText(showChance ? StringHelper::FormatLocalizeNumber(chance) + "%" : "");
}

} // namespace menu
