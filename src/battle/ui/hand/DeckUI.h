#pragma once

#include "battle/ui/screen/IUIView.h"
#include "engine/tween/Tween.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"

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

    int RefreshCount() const { return refreshCount.Value(); }
    void SetRefreshCount(int count) { refreshCount.SetValue(count); }
    /// The gems that the next refresh costs.
    int CalculateRefreshCost() const;

    const std::vector<std::shared_ptr<BaseItemData>>& CardItemsData() const { return cardItemsData; }
    /// From left to right; only the first `CardItemsData().size()` are in use.
    const std::vector<Ref<DeckItemView>>& DeckItems() const { return deckItems; }
    Ref<Button> RefreshButton() const { return btnRefresh; }

private:
    void SetCostNumber();
    void OnRefreshButtonClicked();
    void SlideControls(float refreshX, float dockY, Ease ease);

    Ref<Button> btnRefresh;
    std::vector<Ref<DeckItemView>> deckItems;
    Ref<CanvasGroup> imageBackground;
    Ref<Text> gemNumber;
    Ref<SceneObject> FreeView;
    Ref<SceneObject> currencyView;
    /// Controls at the bottom of the screen, which rise by `dockLift` to stay clear of the cards.
    OptionalRef<RectTransform> dock;
    float dockLift = 0;
    FIELDS(btnRefresh, deckItems, imageBackground, gemNumber, FreeView, currencyView, dock, dockLift)

    std::vector<std::shared_ptr<BaseItemData>> cardItemsData;
    Observer<int> refreshCount;
    Tween refreshSlide;
    Tween dockSlide;
    Tween backgroundFade;
};

} // namespace battle
