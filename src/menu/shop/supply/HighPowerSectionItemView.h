#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/ui/ScreenData.h"
#include "menu/shop/sections/BulkSectionItemView.h"
#include "menu/shop/supply/HighPowerSupplyService.h"

namespace menu {

/// The card of the high-power supply: it sells openings, counts down to the next guarantees and leads to the wishlist.
class HighPowerSectionItemView : public BulkSectionItemView {
public:
    /// Raised when the wishlist button of any such card is pressed.
    static inline Event<Ref<HighPowerSectionItemView>> WishlistRequested;

    void InitView() override;
    void UpdateView(const SectionItem& item) override;

    const std::vector<TurretType>& GetWishlistedTurrets() const;
    const std::vector<AbilityType>& GetWishlistedAbilities() const;
    /// Saves the profile and says so; false, with neither, when the wishlist is refused or unchanged.
    Task<bool> SaveWishlistAsync(std::vector<TurretType> turrets, std::vector<AbilityType> abilities);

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

struct HighPowerWishlistScreenData : ScreenData {
    explicit HighPowerWishlistScreenData(Ref<HighPowerSectionItemView> sourceView) : SourceView(sourceView) {}

    /// The card that opened the screen.
    Ref<HighPowerSectionItemView> SourceView;
};

} // namespace menu
