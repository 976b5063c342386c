#pragma once

#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace data {
struct OfferPack;
}

namespace app {
class RewardView;
}

namespace menu {

/// The card of a pack that is sold once for real money. It looks as the offer pack of the same product id says.
class ChapterSectionItemView : public BaseSectionItemView {
public:
    /// The old price in percent of the current one, as the badge shows it.
    static int ValuePercent(float oldPrice, float currentPrice);

    void InitView() override;
    void UpdateView(const SectionItem& item) override;
    void OnPurchaseSucceeded();

private:
    void ShowLook(const OfferPack& pack);
    void ShowPrices();
    void OnClicked();
    void OnInfoButtonClicked();

    OptionalRef<Image> bannerImage;
    OptionalRef<Image> firstGemImage;
    OptionalRef<Image> secondGemImage;
    OptionalRef<Image> valueImage;
    Ref<Text> itemNameText;
    Ref<Text> priceText;
    Ref<Text> oldPriceText;
    Ref<Text> valueText;
    Ref<Image> background;
    Ref<Image> icon;
    std::vector<Ref<app::RewardView>> rewardViews;
    Ref<Button> chpaterButton;
    Ref<Button> infoButton;
    Ref<SceneObject> soldOut;
    FIELDS(bannerImage, firstGemImage, secondGemImage, valueImage, itemNameText, priceText, oldPriceText, valueText,
           background, icon, rewardViews, chpaterButton, infoButton, soldOut)
};

} // namespace menu
