#pragma once

#include "app/navigation/UIBaseScreen.h"
#include "menu/shop/supply/HighPowerWishlist.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

class HighPowerWishlistCardView;

/// The full screen on which the player picks the wishlist from the owned card types. Only confirming saves it.
class HighPowerSupplyWishlistScreen : public app::UIMenu {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::HighPowerWishlistMenu; }
    void Show(ScreenDataPtr) override;
    void Hide() override;

    void OnBound() override;

private:
    void HidePersistentNavigation();
    void LoadSelection();
    void BuildCardGrid();
    void RefreshSelectionVisuals();
    void ToggleCard(HighPowerCardKey card);
    void HandleConfirmClicked();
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
    std::vector<HighPowerCardKey> selectedCards;
    std::vector<HighPowerCardKey> initialSelection;
    std::vector<Ref<SceneObject>> hiddenBars;
};

} // namespace menu
