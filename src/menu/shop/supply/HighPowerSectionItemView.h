#pragma once

#include "menu/shop/sections/BulkSectionItemView.h"
#include "menu/shop/supply/HighPowerSupplyService.h"

namespace menu {

/// The card of the high-power supply: it sells openings, counts down to the next guarantees and leads to the wishlist.
class HighPowerSectionItemView : public BulkSectionItemView {
public:
    void InitView() override;
    void UpdateView(const SectionItem& item) override;

private:
    void Purchase(const Price& price, int count) override;
    void ShowInfo() override;
    void OpenAndPresent(const Price& price, CurrencyType currency, int count);
    void UpdateGuaranteeText();
    void OnWishListButtonClicked();

    Ref<Text> guranteeText;
    Ref<Button> wishlistButton;
    FIELDS(guranteeText, wishlistButton)

    HighPowerSupplyService supplyService;
};

} // namespace menu
