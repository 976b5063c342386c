#include "menu/shop/elements/ElementViewPopup.h"

#include "app/dialogs/AppUI.h"
#include "app/navigation/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/screen/GameUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/shell/boot/MainSceneHandler.h"
#include "menu/shop/elements/FreeElementCycle.h"
#include "menu/shop/page/ShopCatalogue.h"
#include "menu/shop/page/ShopFlow.h"
#include "menu/shop/page/ShopTabUI.h"
#include "menu/shop/rewards/ShopRewardPresentationHelper.h"
#include "monetization/ads/AdPlacements.h"
#include "monetization/purchases/IIapService.h"

#include <charconv>

namespace menu {

REGISTER_COMPONENT(ElementViewPopup)

namespace {

bool IsFree(const ShopElement& element) {
    return element.Price == "Free" || element.Price == "0";
}

/// 0 for a price that is not a whole number.
int CostOf(const ShopElement& element) {
    int cost = 0;
    const char* end = element.Price.data() + element.Price.size();
    return std::from_chars(element.Price.data(), end, cost).ptr == end ? cost : 0;
}

CurrencyType PaidIn(const ShopElement& element) {
    return element.PriceType == PriceType::Coin ? CurrencyType::Coin : CurrencyType::Gem;
}

int64_t Shortfall(const ShopElement& element) {
    return CostOf(element) - Hub().GetCurrencyBalance(PaidIn(element));
}

void Credit(const ShopElement& element, Ref<SceneNode> source) {
    using namespace ShopRewardPresentationHelper;
    const CurrencyType currency = element.ElementType == SectionType::Coin ? CurrencyType::Coin : CurrencyType::Gem;
    Hub().AddCurrency(element.Amount, currency, false, SinkSourceReason::Element);
    Hub().SaveProfile();
    TryPlayCurrencyRewardFeedback(StartPointOf(source), currency, element.Amount, float(element.Amount));
    MainSceneHandler::UpdateDetails();
}

void OnBuyShopItem(const ShopElement& element, Ref<SceneNode> source) {
    const bool isCharged = element.PriceType == PriceType::Coin || element.PriceType == PriceType::Gem;
    if (isCharged && CostOf(element) > 0) {
        if (Shortfall(element) > 0) return;
        Hub().DecreaseCurrency(CostOf(element), PaidIn(element), SinkSourceReason::Element);
    }
    Credit(element, source);
}

/// The first claim of a cycle is free, and the others take an ad.
void ClaimFree(const ShopElement& element, Ref<SceneNode> source) {
    const FreeElementCycle cycle(element.ElementType);
    if (cycle.IsUsedUp()) {
        const TimeSpan left = cycle.GetRemainingCooldownTime();
        app::ShowToast(fmt::format("Remaining Time: {}:{}", left.Hours(), left.Minutes()));
        return;
    }
    const auto grant = [=] {
        if (cycle.IsUsedUp()) return;
        cycle.CountUse();
        Credit(element, source);
    };
    if (cycle.CurrentUses() == 0) return grant();
    using namespace monetization;
    ShopFlow::WatchAd(element.ElementType == SectionType::Coin ? AdPlacements::Coin : AdPlacements::Gem, grant);
}

void BuyWithDollars(const std::string& sku) {
    const ShopElement* listed = AppData::Instance()->GetShopElementBySKU(sku);
    if (!listed) return ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
    const auto credit = [bought = *listed] {
        const CurrencyType currency = bought.ElementType == SectionType::Gem ? CurrencyType::Gem : CurrencyType::Coin;
        Hub().AddCurrency(bought.Amount, currency, true, SinkSourceReason::Element);
        MainSceneHandler::UpdateDetails();
        if (battle::GameUI::IsExist()) battle::GameUI::Instance()->UpdateHeaderCurrency();
    };
    AppServiceLocator::Require<monetization::IIapService>().Purchase(sku, credit, [sku] {
        BetterDebug::LogWarning("[Shop] Purchase failed for SKU '" + sku + "'.");
        ShopFlow::ShowMessage(SystemMessagePopupType::PurchaseFailed);
    });
}

} // namespace

void ElementViewPopup::Offer(const ShopElement& element, Ref<SceneNode> source) {
    if (element.PriceType != PriceType::USD) {
        app::NavigationManager::Instance()
            ->ShowPopup<ElementViewPopup>(app::UIScreenName::ElementViewPopup)
            ->UpdateView(element, source);
    } else if (element.ElementType == SectionType::Gem && element.Price == "Free") {
        ClaimFree(element, source);
    } else {
        BuyWithDollars(element.sku);
    }
}

void ElementViewPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    currencyPurchaseButton->onClick.Subscribe(this, &ElementViewPopup::OnCurrencyButtonClicked);
    appPurchaseButton->onClick.Subscribe(this, [] {
        app::CloseTopPopup();
        if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShop();
    });
}

void ElementViewPopup::UpdateView(const ShopElement& element, Ref<SceneNode> source) {
    shopElement = element;
    elementView = source;
    title->SetText(app::Localize(element.ElementName));
    icon->SetSprite(element.Icon);
    amount->SetText(fmt::format("x{}", element.Amount));
    priceText->SetText(IsFree(element) ? app::Localize("Free") : element.Price);
    priceIcon->SetSprite(ShopCatalogue::PriceIcon(element.PriceType));
    priceIcon->SetActive(!IsFree(element));

    const bool canPay = Shortfall(element) <= 0;
    insufficientView->SetActive(!canPay);
    insufficientText->SetText(
        fmt::format("You need <color=red>{}</color> more {}", Shortfall(element), EnumName(PaidIn(element))));
    frameIcon->SetSprite(iconFrameSprites.at(canPay ? 1 : 0));
    amount->SetActive(canPay);
    currencyPurchaseButton->SetActive(canPay);
    appPurchaseButton->SetActive(!canPay);
}

void ElementViewPopup::OnCurrencyButtonClicked() {
    const std::optional<ShopElement> element = std::exchange(shopElement, std::nullopt);
    if (!element) return;
    app::CloseTopPopup();
    if (IsFree(*element)) {
        ClaimFree(*element, elementView);
    } else {
        OnBuyShopItem(*element, elementView);
    }
}

} // namespace menu
