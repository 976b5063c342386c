#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class CanvasGroup;
class RectTransform;
class Text;
} // namespace engine

namespace data {
struct BaseItemData;
}

namespace battle {

class DeckItemView;

/// The hand of offered cards at the bottom of the battle screen, with the button that buys a new offer.
class DeckUI : public Component, public IUIView {
public:
    void InitView() override;
    /// Shows a new offer, and enters the mode in which a card is picked.
    void UpdateView(std::vector<std::shared_ptr<BaseItemData>> cardItems);
    void Show();
    void Hide();

    int RefreshCount() const;
    void SetRefreshCount(int count);
    /// The gems that the next refresh costs.
    int CalculateRefreshCost() const;

    const std::vector<std::shared_ptr<BaseItemData>>& CardItemsData() const { return cardItemsData; }
    /// From left to right; only the first `CardItemsData().size()` are in use.
    const std::vector<Ref<DeckItemView>>& DeckItems() const { return deckItems; }
    Ref<Button> RefreshButton() const { return btnRefresh; }

private:
    Task<> IgnoreFirstTouches();
    void SetCostNumber();
    void OnRefreshButtonClicked();
    void SlideControls(bool handIsUp);

    Ref<Button> btnRefresh;
    std::vector<Ref<DeckItemView>> deckItems;
    Ref<CanvasGroup> imageBackground;
    Ref<Text> gemNumber;
    Ref<SceneObject> FreeView;
    Ref<SceneObject> currencyView;
    /// The ability bar, which rises and shrinks to sit above the cards while they are up.
    OptionalRef<RectTransform> dock;
    float dockLift = 0;
    float dockScale = 1;
    /// Holds the buttons of a selected tower, which the cards would cover.
    OptionalRef<RectTransform> itemDock;
    /// Out of the way of the hall, which stands above the middle of the hand.
    Vec2 itemDockShift{0};
    OptionalRef<RectTransform> boosterDock;
    float boosterDockLift = 0;
    /// The wave banner, whose place the cards take.
    OptionalRef<CanvasGroup> banner;
    FIELDS(btnRefresh, deckItems, imageBackground, gemNumber, FreeView, currencyView, dock, dockLift, dockScale,
           itemDock, itemDockShift, boosterDock, boosterDockLift, banner)

    std::vector<std::shared_ptr<BaseItemData>> cardItemsData;
    TaskHandle arrival;
    Tween refreshSlide;
    float dockRestY = 0;
    Tween dockSlide;
    Tween dockShrink;
    Tween boosterSlide;
    Tween backgroundFade;
    Tween bannerFade;
};

} // namespace battle
