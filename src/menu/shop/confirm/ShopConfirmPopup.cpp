#include "menu/shop/confirm/ShopConfirmPopup.h"

#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/rewards/PurchaseAnimationHandler.h"
#include "menu/shop/rewards/RewardTitle.h"

namespace menu {

REGISTER_COMPONENT(ShopConfirmPopup)

namespace {

void BuyItem(const ShopItemDTO& item) {
    QuestDataCollector::Report(QuestDataType::Purchase, EnumName(item.rewardItem.rewardType), 1, false);
    if (item.action) item.action();
    MainSceneHandler::UpdateDetails();
    if (const Ref<ShopTabUI> shop = ShopTabUI::Instance) {
        if (!item.isCurrency) shop->AnimationHandler()->PlayRewardAnimation(item.rewardItem, item.shopItem);
        shop->GetShopListView()->UpdateView();
    }
    app::PlaySfx(EClipType::Claim);
}

void GoToGems() {
    if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShop();
}

Task<> PayCoinsOnceClosed(int amount, std::function<void()> buy, SinkSourceReason reason) {
    // The missing-coins prompt must not open into the closing of this popup.
    co_await app::NavigationManager::Instance()->CloseAllPopupsAsync();
    Hub().SpendCoin(amount, buy, {}, reason, true);
}

} // namespace

void ShopConfirmPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    buyButton->onClick.Subscribe(this, &ShopConfirmPopup::OnButtonClicked);
}

void ShopConfirmPopup::Show(ScreenDataPtr) {
    shopItem = {};
    rewardView->InitView();
    buyButton->SetInteractable(false);
}

void ShopConfirmPopup::UpdateView(ShopItemDTO item) {
    shopItem = std::move(item);
    const RewardItemDTO& reward = shopItem.rewardItem;
    const Price price = reward.price.value_or(Price{});
    buyButton->SetInteractable(true);
    titleText->SetText(RewardTitle(reward));
    const RewardData* kind = AppData::Instance()->shopResources->GetRewardData(reward.rewardType);
    descriptionText->SetText(kind ? Localize(kind->description) : "");
    rewardView->UpdateView(reward.background, reward.icon, reward.color, reward.amount, reward.rewardType);
    rewardView->SetInfoButtonState(true);
    priceIcon->SetSprite(ShopCatalogue::PriceIcon(price.priceType));
    buttonText->SetText(StringHelper::FormatLocalizeNumber(price.cost, "N0"));
    buyButton->SetMeaning(buttonText->GetText());
    app::PlaySfx(EClipType::PopupShow);
}

void ShopConfirmPopup::OnButtonClicked() {
    const ShopItemDTO item = std::exchange(shopItem, {});
    if (!item.rewardItem.price) {
        BetterDebug::LogWarning("ShopConfirmPopup purchase ignored because price data is missing.");
        return;
    }
    const Price price = *item.rewardItem.price;
    const int amount = TruncateToInt(price.cost);
    const bool buysCoins = item.rewardItem.rewardType == RewardType::Coin;
    const SinkSourceReason reason = buysCoins ? SinkSourceReason::BuyCoin : SinkSourceReason::DailyShopItem;
    const auto buy = [item] { BuyItem(item); };

    if (price.priceType == PriceType::Coin) {
        Start(PayCoinsOnceClosed(amount, buy, reason));
        return;
    }
    app::NavigationManager::Instance()->CloseAllPopups();
    if (price.priceType == PriceType::Gem) Hub().SpendGem(amount, buy, GoToGems, reason);
}

} // namespace menu
