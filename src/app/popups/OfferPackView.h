#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace app {

/// Spare: the offers that sell something are the shop's own popups. The frame of an offer that can only be dismissed.
class OfferPackView : public Component {
public:
    /// Hides the offer and takes its buttons over from whatever they did before.
    void InitView();
    void Hide();

private:
    Ref<SceneObject> root;
    Ref<Image> backgroundImage;
    std::vector<Ref<Button>> exitButtons;
    Ref<Button> buyButton;
    FIELDS(root, backgroundImage, exitButtons, buyButton)
};

} // namespace app
