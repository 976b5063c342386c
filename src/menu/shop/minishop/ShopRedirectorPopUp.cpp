#include "menu/shop/minishop/ShopRedirectorPopUp.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/shop/ShopTabUI.h"

namespace menu {

REGISTER_COMPONENT(ShopRedirectorPopUp)

namespace {

std::string InRed(const std::string& text) {
    return "<color=#FF0000>" + text + "</color>";
}

std::string ColorCodeOf(RewardType type) {
    if (type == RewardType::Coin) return "#FFD700";
    return type == RewardType::Gem ? "#C8A2C8" : "#FFFFFF";
}

bool CanAfford(const ShopRedirectorData& offer) {
    return Hub().GetCurrencyBalance(CurrencyType::Gem) >= offer.GemCostAmount;
}

/// Gems stand in for the missing coins, and all the player's coins cover the rest of the price.
void PurchaseGem(const ShopRedirectorData& offer) {
    if (offer.OnTryCommit && !offer.OnTryCommit()) return;
    if (offer.OnPurchaseSuccess) offer.OnPurchaseSuccess();
    const SinkSourceReason reason = SinkSourceReason::InsufficientRedirected;
    Hub().DecreaseCurrency(offer.GemCostAmount, CurrencyType::Gem, reason);
    Hub().DecreaseCurrency(ClampToInt(Hub().GetCurrencyBalance(CurrencyType::Coin)), CurrencyType::Coin, reason);
    if (offer.OnPaymentFinished) offer.OnPaymentFinished();
    MainSceneHandler::UpdateDetails();
}

void GoToShopSection(const ShopRedirectorData& offer) {
    if (offer.OnGoToShop) offer.OnGoToShop();
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->SwitchToShopTab();
    if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShopSection(SectionType::Gem, true, false);
}

} // namespace

void ShopRedirectorPopUp::OnCreated() {
    goToShopButton->onClick.Subscribe(this, &ShopRedirectorPopUp::OnGoToShopButtonClicked);
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void ShopRedirectorPopUp::InitView(ShopRedirectorData offer) {
    const std::string price = NumberUtils::FormatAmount(offer.GemCostAmount);
    gemCostAmountText->SetText(CanAfford(offer) ? price : InRed(price));
    goToShopButton->SetMeaning(price);
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(offer.RewardType);
    currencyIcon->SetSprite(look ? look->icon : Sprite());
    missingAmountText->SetText(app::WithHashParams(
        Localize("_DES_MISSING_RESOURCE2"),
        {std::to_string(offer.MissingAmount), ColorCodeOf(offer.RewardType), Localize(EnumName(offer.RewardType))}));
    missingAmountOnIconText->SetText(InRed("x" + NumberUtils::FormatAmount(offer.MissingAmount)));
    cachedShopRedirectorData = std::move(offer);
    coinsAtOffer = Hub().GetCurrencyBalance(CurrencyType::Coin);
}

void ShopRedirectorPopUp::OnGoToShopButtonClicked() {
    const std::optional<ShopRedirectorData> offer = std::exchange(cachedShopRedirectorData, std::nullopt);
    if (!offer) return;
    // The payment takes all coins, also those that a reward or a purchase has brought since.
    if (Hub().GetCurrencyBalance(CurrencyType::Coin) != coinsAtOffer) return app::CloseTopPopup();
    app::NavigationManager::Instance()->CloseAllPopups();
    if (CanAfford(*offer)) {
        PurchaseGem(*offer);
    } else {
        GoToShopSection(*offer);
    }
}

} // namespace menu
