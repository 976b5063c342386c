#include "menu/shop/elements/ElementViewPopup.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/store/IIapService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/Figures.h"
#include "foundation/text/NumberUtils.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/elements/FreeElementCycle.h"
#include "menu/shop/elements/ShopElementsView.h"
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"
#include "monetization/ads/AdPlacements.h"

#include <charconv>

namespace menu {

REGISTER_COMPONENT(ElementViewPopup)

namespace {

bool IsFree(const ShopElement& element) {
    return element.Price == "Free" || element.Price == "0";
}

/// Nothing for a price that cannot be read: such an element is not for sale.
std::optional<int> TryReadCost(const ShopElement& element) {
    if (IsFree(element)) return 0;
    int cost = 0;
    const char* end = element.Price.data() + element.Price.size();
    const auto [readUpTo, error] = std::from_chars(element.Price.data(), end, cost);
    if (error != std::errc() || readUpTo != end || cost <= 0) return std::nullopt;
    return cost;
}

int CostOf(const ShopElement& element) {
    return TryReadCost(element).value();
}

CurrencyType PaidIn(const ShopElement& element) {
    return element.PriceType == PriceType::Coin ? CurrencyType::Coin : CurrencyType::Gem;
}

int64_t Shortfall(const ShopElement& element) {
    return CostOf(element) - Hub().GetCurrencyBalance(PaidIn(element));
}

void Credit(const ShopElement& element, Ref<ShopElementsView> card) {
    using namespace ShopRewardPresentationHelper;
    const CurrencyType currency = element.ElementType == SectionType::Coin ? CurrencyType::Coin : CurrencyType::Gem;
    Hub().AddCurrency(element.Amount, currency, false, SinkSourceReason::Element);
    Hub().SaveProfile();
    TryPlayCurrencyRewardFeedback(card ? card->GetIconPosition() : Vec3(0), currency, element.Amount,
                                  float(element.Amount));
    MainSceneHandler::UpdateDetails();
}

void OnBuyShopItem(const ShopElement& element, Ref<ShopElementsView> card) {
    const bool isCharged = element.PriceType == PriceType::Coin || element.PriceType == PriceType::Gem;
    if (isCharged && CostOf(element) > 0) {
        if (Shortfall(element) > 0) return;
        Hub().DecreaseCurrency(CostOf(element), PaidIn(element), SinkSourceReason::Element);
    }
    Credit(element, card);
}

/// The first claim of a cycle is free, and the others take an ad.
void GetWithAd(const FreeElementCycle& cycle, const ShopElement& element, Ref<ShopElementsView> card) {
    if (cycle.IsUsedUp()) {
        const TimeSpan left = cycle.GetRemainingCooldownTime();
        app::ShowToast(app::WithParams(Localize("_SHOP_REMAINING_TIME"), std::to_string(left.Hours()),
                                       std::to_string(left.Minutes())));
        return;
    }
    const bool isCoin = element.ElementType == SectionType::Coin;
    const char* failure = isCoin ? "[ElementViewPopup] Failed to complete rewarded coin purchase"
                                 : "[ElementViewPopup] Failed to grant rewarded popup reward";
    const auto grant = [=] {
        if (cycle.IsUsedUp()) return;
        ShopFlow::Attempt(failure, [&] {
            Credit(element, card);
            cycle.CountUse();
        });
    };
    if (cycle.CurrentUses() == 0) return grant();
    ShopFlow::WatchAd(isCoin ? monetization::AdPlacements::Coin : monetization::AdPlacements::Gem, grant);
}

void BuyWithDollars(const std::string& sku) {
    if (!AppData::Instance()->GetShopElementBySKU(sku))
        return ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
    const auto refresh = [](const PurchasedGoods&) {
        MainSceneHandler::UpdateDetails();
        if (battle::GameUI::IsExist()) battle::GameUI::Instance()->UpdateHeaderCurrency();
    };
    AppServiceLocator::Require<IIapService>().Purchase(sku, refresh, [sku] {
        BetterDebug::LogWarning("[Shop] Purchase failed for SKU '" + sku + "'.");
        ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed);
    });
}

} // namespace

void ElementViewPopup::UpdateView(const ShopElement& element, Ref<ShopElementsView> card) {
    shopElement = element;
    elementView = card;
    const bool isPaidInStore = element.PriceType == PriceType::USD;
    if (!isPaidInStore && !TryReadCost(element))
        return ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
    if (!isPaidInStore) {
        isAnswered = false;
        app::NavigationManager::Instance()->ShowPopup(Name());
        ShowElement();
    } else if (element.ElementType == SectionType::Gem && element.Price == "Free") {
        GetWithAd(CycleOf(SectionType::Gem), element, card);
    } else {
        BuyWithDollars(element.sku);
    }
}

FreeElementCycle ElementViewPopup::CycleOf(SectionType elementType) const {
    if (elementType == SectionType::Coin) return {elementType, maxCoinUses, coinCooldownHours};
    return {elementType, maxUses, cooldownHours};
}

TimeSpan ElementViewPopup::GetRemainingCooldownTime() const {
    return CycleOf(SectionType::Gem).GetRemainingCooldownTime();
}

TimeSpan ElementViewPopup::GetRemainingCoinCooldownTime() const {
    return CycleOf(SectionType::Coin).GetRemainingCooldownTime();
}

void ElementViewPopup::ResetUses() {
    CycleOf(SectionType::Gem).Reset();
    CycleOf(SectionType::Coin).Reset();
}

void ElementViewPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    currencyPurchaseButton->onClick.Subscribe(this, &ElementViewPopup::OnCurrencyButtonClicked);
    appPurchaseButton->onClick.Subscribe(this, [] {
        app::CloseTopPopup();
        if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShop();
    });
}

void ElementViewPopup::ShowElement() {
    const ShopElement& element = shopElement;
    title->SetText(Localize(element.ElementName));
    icon->SetSprite(element.Icon);
    amount->SetText(Figures::Times(element.Amount));
    priceText->SetText(IsFree(element) ? Localize("Free") : element.Price);
    currencyPurchaseButton->SetMeaning(element.Price);
    priceIcon->SetSprite(ShopCatalogue::PriceIcon(element.PriceType));
    priceIcon->SetActive(!IsFree(element));

    const bool canPay = Shortfall(element) <= 0;
    insufficientView->SetActive(!canPay);
    const char* shortfallKey = PaidIn(element) == CurrencyType::Coin ? "_SHOP_NEED_MORE_COIN" : "_SHOP_NEED_MORE_GEM";
    insufficientText->SetText(app::WithParam(Localize(shortfallKey), NumberUtils::FormatAmount(Shortfall(element))));
    frameIcon->SetSprite(iconFrameSprites.at(canPay ? 1 : 0));
    amount->SetActive(canPay);
    currencyPurchaseButton->SetActive(canPay);
    appPurchaseButton->SetActive(!canPay);
}

void ElementViewPopup::OnCurrencyButtonClicked() {
    if (std::exchange(isAnswered, true)) return;
    app::CloseTopPopup();
    if (IsFree(shopElement)) {
        GetWithAd(CycleOf(shopElement.ElementType), shopElement, elementView);
    } else {
        OnBuyShopItem(shopElement, elementView);
    }
}

} // namespace menu
