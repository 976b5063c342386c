#pragma once

#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Text;
} // namespace engine

namespace foundation {
class BadgeView;
}
namespace economy {
class ChestIconView;
}

namespace menu {

class ChestGachaInfo;

/// The card of a chest that opens for a key, for gems, or now and then for an ad.
class ChestSectionItemView : public BaseSectionItemView {
public:
    void InitView() override;
    void UpdateView(const SectionItem& item) override;
    void UpdateIcon();

    void OnEnabled() override;

private:
    void Refresh();
    void ShowAdOption();
    Task<> CooldownCheckRoutine();
    void OnBuyButtonClicked();
    void OnAdButtonClicked();
    void OnInfoButtonClicked();

    Ref<Text> titleText;
    Ref<economy::ChestIconView> chestIconView;
    Ref<Image> backgroundImage;
    Ref<Image> titleImage;
    Ref<Text> descriptionText;
    Ref<Button> adButton;
    Ref<Button> currencyButton;
    Ref<Button> infoButton;
    Ref<Image> buyButtonIcon;
    Ref<Text> buyButtonText;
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
           buyButtonIcon, buyButtonText, adReadyObject, keyAvailableBadge, adReadyBadgeView, timeLeftText,
           adButtonGroup, noAdBadge, adImageGo, chestGachaInfo, totalAvailableAd)

    TaskHandle cooldownCheck;
};

} // namespace menu
