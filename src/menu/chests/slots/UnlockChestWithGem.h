#pragma once

#include "data/design/rewards/ChestResources.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// Asks whether to open a chest for gems. The caller names the price and spends it.
class UnlockChestWithGem : public Component {
public:
    void InitView();
    void UpdateView(const ChestData& chest, std::function<void()> action, const std::string& price);
    void Hide();
    void PayGem();

private:
    Ref<SceneObject> root;
    Ref<Image> blackOverlayImage, chestIcon;
    Ref<Transform> panel;
    Ref<Button> payGemButton;
    std::vector<Ref<Button>> exitButton;
    Ref<Text> gemPriceAmount;
    FIELDS(root, blackOverlayImage, chestIcon, panel, payGemButton, exitButton, gemPriceAmount)

    std::function<void()> payGemAction;
};

} // namespace menu
