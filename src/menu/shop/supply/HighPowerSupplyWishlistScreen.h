#pragma once

#include "menu/frame/WholeScreenMenu.h"
#include "menu/shop/supply/HighPowerWishlist.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

class HighPowerSectionItemView;
class HighPowerWishlistCardView;

/// The full screen on which the player picks the wishlist from the owned card types. Only confirming saves it.
class HighPowerSupplyWishlistScreen : public WholeScreenMenu {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::HighPowerWishlistMenu; }
    /// Takes a `HighPowerWishlistScreenData`.
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    void OnBound() override;

private:
    bool IsSaved(CardKey card) const;
    void LoadSelection();
    void BuildCardGrid();
    void RefreshSelectionVisuals();
    void ToggleCard(CardKey card);
    void HandleConfirmClicked();
    Task<> ConfirmAsync();
    void SetSaving(bool saving);
    void HandleBackClicked();

    Ref<Button> backButton, confirmButton;
    Ref<ScrollView> cardScrollRect;
    std::vector<Ref<HighPowerWishlistCardView>> wishlistSlots;
    Ref<SceneObject> cardListRoot;
    Prefab cardTemplate;
    FIELDS(backButton, confirmButton, cardScrollRect, wishlistSlots, cardListRoot, cardTemplate)

    std::vector<Ref<HighPowerWishlistCardView>> cardViews;
    std::vector<HighPowerWishlistCardData> catalog;
    /// In the order of choice.
    std::vector<CardKey> selectedCards;
    std::vector<CardKey> initialSelection;
    Ref<HighPowerSectionItemView> sourceView;
    /// From a confirmation until the screen has closed.
    bool isSaving = false;
};

} // namespace menu
