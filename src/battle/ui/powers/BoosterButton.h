#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace battle {

/// Sells one booster for gems and fires it. A player who is short of gems gets the mini shop.
class BoosterButton : public Component, public IUIView {
public:
    void InitView() override;
    void UpdateView(data::BoosterType type);
    void UpdateCost();
    data::BoosterType BoosterType() const { return boosterType; }

private:
    void OnButtonClicked();
    void Buy(int cost);

    Ref<Image> iconImage;
    Ref<Text> titleText, descriptionText;
    Ref<Button> selectButton;
    data::BoosterType boosterType = data::BoosterType::None;
    Ref<Text> costText;
    FIELDS(iconImage, titleText, descriptionText, selectButton, boosterType, costText)
};

} // namespace battle
