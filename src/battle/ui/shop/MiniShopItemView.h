#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/store/IIapService.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace battle {

/// The mini shop's panel. It closes as soon as a purchase starts, but the shop is left only when the store has
/// answered.
class MiniShopItemView : public Component {
public:
    void InitView();
    void UpdateView(const AppStoreProduct& product, const ShopElement& element, std::function<void()> onClose);
    /// Runs the on-close action once the panel is gone.
    void Hide();

private:
    void Buy();
    Sequence AnimateTo(float scale, float overlayAlpha, float duration, Ease ease);

    Ref<SceneObject> root;
    Ref<Image> blackOverlay;
    Ref<Transform> panel;
    Ref<Image> itemImage;
    Ref<Text> itemPrice;
    Ref<Text> itemAmount;
    Ref<Button> buyButton;
    std::vector<Ref<Button>> exitButtons;
    FIELDS(root, blackOverlay, panel, itemImage, itemPrice, itemAmount, buyButton, exitButtons)

    ShopElement offer;
    std::function<void()> onCloseAction;
    bool isOpen = false;
    Sequence motion;
};

} // namespace battle
