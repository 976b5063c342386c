#pragma once

#include "data/enums/CurrencyType.h"
#include "menu/shop/currency/DailyCoins.h"
#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {
class BadgeView;
}

namespace menu {

/// A card of the coin or gem section: a gem pack for real money, coins for gems, or the day's free coins.
class CurrencySectionItemView : public BaseSectionItemView {
public:
    void InitView() override;
    void UpdateView(const SectionItem& item) override;
    DailyCoinState FreeCoinState() const { return _freeCoinState; }

    void OnEnabled() override;

private:
    Reward FirstReward() const;
    void Refresh();
    void ShowLook();
    void ShowPrice(const Price& price);
    void ShowStorePrice();
    void ShowFreeCoins();
    void ShowPrivilege();
    Task<> StartCooldownTimerRoutine();

    void OnBuyButtonClicked();
    void BuyFromStore();
    void OfferFor(const Price& price);
    void HandleFreeCoins();
    /// An ad may end when the card is gone.
    static void ClaimFreeCoins(DailyCoinState claim, const Reward& reward, Ref<CurrencySectionItemView> card);

    CurrencyType currencyType = CurrencyType::None;
    Ref<Image> backgroundImage;
    Ref<Image> iconImage;
    Ref<Image> priceIcon;
    Ref<Text> titleText;
    Ref<Text> amountText;
    Ref<Text> priceText;
    Ref<Button> buyButton;
    Ref<BadgeView> badgeView;
    Ref<Text> timerText;
    OptionalRef<Text> privilegeAmountText;
    Ref<SceneObject> noAdBadge;
    FIELDS(currencyType, backgroundImage, iconImage, priceIcon, titleText, amountText, priceText, buyButton, badgeView,
           timerText, privilegeAmountText, noAdBadge)

    DailyCoinState _freeCoinState = DailyCoinState::Free;
    TaskHandle countdown;
};

} // namespace menu
