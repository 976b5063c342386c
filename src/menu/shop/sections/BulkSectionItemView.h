#pragma once

#include "data/enums/CurrencyType.h"
#include "menu/shop/sections/BaseSectionItemView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {
class ChestIconView;
}

namespace menu {

class ChestGachaInfo;

/// The base of the cards that open once or ten times for an in-game currency: the supply and the kits.
class BulkSectionItemView : public BaseSectionItemView {
public:
    void InitView() override;

protected:
    static constexpr int kBulkCount = 10;

    /// Checks, charges, grants and saves in one run; the game is in front and no other purchase of this card runs.
    virtual void Purchase(const Price& price, int count) = 0;
    virtual void ShowInfo() = 0;
    /// False, with an error, unless the item has the prices of both buttons.
    bool HasPrices(std::string_view logTag) const;
    void SetButtonTexts();
    /// When it is too dear, says so and leads to the gem packs.
    static bool EnsureAffordable(const Price& price, CurrencyType currency);

    Ref<Text> titleText, descriptionText;
    Ref<Image> backgroundImage, titleImage;
    Ref<app::ChestIconView> chestIconView;
    Ref<ChestGachaInfo> chestGachaInfoPanel;
    Ref<Button> infoButton, buyOnceButton, buyTenTimesButton;
    Ref<Text> singleButtonText, tenButtonText, singleCostButtonText, tenCostButtonText;
    Ref<Image> singleCostIcon, tenCostIcon;
    FIELDS(titleText, descriptionText, backgroundImage, titleImage, chestIconView, chestGachaInfoPanel, infoButton,
           buyOnceButton, buyTenTimesButton, singleButtonText, tenButtonText, singleCostButtonText, tenCostButtonText,
           singleCostIcon, tenCostIcon)

private:
    Task<> Buy(size_t priceIndex, int count);
    void SetPurchaseButtonsInteractable(bool interactable);
    void OnInfoButtonClicked();

    bool isPurchasing = false;
};

} // namespace menu
