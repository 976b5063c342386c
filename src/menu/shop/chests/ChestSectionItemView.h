#pragma once

#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Text;
} // namespace engine

namespace menu {
class BadgeView;
}
namespace app {
class ChestIconView;
}

namespace menu {

class ChestGachaInfo;
class ShopChest;

/// The card of a chest that opens for a key, for gems, or now and then for an ad.
class ChestSectionItemView : public BaseSectionItemView {
public:
    void InitView() override;
    void UpdateView(const SectionItem& item) override;
    void UpdateIcon();

    void OnEnabled() override;

private:
    /// The ad may end when the card is gone.
    static void OnAdWatched(const ShopChest& chest, Ref<ChestSectionItemView> card);

    void Refresh();
    void ShowAdIcon();
    void ShowAdOption();
    void HandleTimer();
    void SetTimerText(TimeSpan left);
    Task<> CooldownCheckRoutine();
    void OnBuyButtonClicked();
    Task<> LetPriceBeRead();
    void OnAdButtonClicked();
    void OnInfoButtonClicked();

    Ref<Text> titleText;
    Ref<app::ChestIconView> chestIconView;
    Ref<Image> backgroundImage;
    Ref<Image> titleImage;
    Ref<Text> descriptionText;
    Ref<Button> adButton;
    Ref<Button> currencyButton;
    Ref<Button> infoButton;
    Ref<Image> buyButtonIcon;
    Ref<Text> buytButtonText;
    Ref<SceneObject> adReadyObject;
    Ref<BadgeView> keyAvailableBadge;
    Ref<BadgeView> adReadyBadgeView;
    Ref<Text> timeLeftText;
    Ref<CanvasGroup> adButtonGroup;
    Ref<SceneObject> noAdBadge;
    Ref<SceneObject> adImageGo;
    OptionalRef<ChestGachaInfo> chestGachaInfo;
    int totalAvailableAd = 1;
    FIELDS(titleText, chestIconView, backgroundImage, titleImage, descriptionText, adButton, currencyButton, infoButton,
           buyButtonIcon, buytButtonText, adReadyObject, keyAvailableBadge, adReadyBadgeView, timeLeftText,
           adButtonGroup, noAdBadge, adImageGo, chestGachaInfo, totalAvailableAd)

    TaskHandle cooldownCheck;
};

} // namespace menu
