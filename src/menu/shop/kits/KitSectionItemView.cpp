#include "menu/shop/kits/KitSectionItemView.h"

#include "app/rewards/ChestIconView.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/chests/ChestGachaInfo.h"
#include "menu/shop/kits/KitRewards.h"

#include <numeric>

namespace menu {

REGISTER_COMPONENT(KitSectionItemView)

namespace {

const ShopKitData* LookOf(const SectionItem& item) {
    return FindBy(ShopCatalogue::Design().shopKitDatas, &ShopKitData::sku, item.sku);
}

int CountPrints(const std::vector<Reward>& rewards) {
    return std::accumulate(rewards.begin(), rewards.end(), 0,
                           [](int sum, const Reward& reward) { return sum + reward.Amount; });
}

} // namespace

void KitSectionItemView::UpdateView(const SectionItem& item) {
    BaseSectionItemView::UpdateView(item);
    const ShopKitData* look = LookOf(item);
    if (!look) return BetterDebug::LogError("[Kit] No kit data for sku '" + item.sku + "'.");
    if (!HasPrices("[Kit]")) return;
    root->SetActive(true);
    titleText->SetText(Localize(item.itemName));
    descriptionText->SetText(
        app::WithHashParams(Localize(look->description), {std::to_string(CountPrints(item.Rewards))}));
    SetButtonTexts();
    backgroundImage->SetSprite(look->background);
    chestIconView->UpdateView(look->closeChestIcon);
    titleImage->SetSprite(look->titleIcon);
}

bool KitSectionItemView::ShouldShowRewardAmountInInfo() const {
    return sectionItem->skuType != SkuEnumType::kit_1;
}

void KitSectionItemView::ShowInfo() {
    chestGachaInfoPanel->UpdateView(sectionItem->Rewards, ShouldShowRewardAmountInInfo(), false);
}

void KitSectionItemView::Purchase(const Price& price, int count) {
    const CurrencyType currency = AppData::GetCurrencyTypeByPriceType(price.priceType);
    if (!EnsureAffordable(price, currency)) return;
    Hub().DecreaseCurrency(TruncateToInt(price.cost), currency, SinkSourceReason::ShopKit);
    // Granted with the payment, so that a game that is closed during the presentation loses nothing.
    RewardItems rewards = KitRewards::HandleRewards(sectionItem->Rewards, count);
    Hub().SaveProfile();
    const ShopKitData* look = LookOf(*sectionItem);
    MainSceneHandler::ShowChestRewardView({.rewards = std::move(rewards),
                                           .chestClosedIcon = look->closeChestIcon,
                                           .chestOpenIcon = look->openChestIcon,
                                           .action = MainSceneHandler::RefreshHoldings});
}

} // namespace menu
