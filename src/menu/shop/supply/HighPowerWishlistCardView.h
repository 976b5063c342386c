#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace battle {
class ClassTypeView;
}

namespace menu {

struct HighPowerWishlistCardData;

/// A card of the wishlist screen, in the grid or as one of the slots.
class HighPowerWishlistCardView : public Component {
public:
    /// Only the grid shows the equipped badge and the tick.
    void Bind(const HighPowerWishlistCardData& card, bool isInGrid, std::function<void()> onClick);
    void SetSelected(bool selected, bool showIndicator);
    void SetEmpty();

    void OnBound() override;

private:
    void SetFilled(bool filled);

    Ref<Button> button;
    Ref<Image> cardIcon, rarityTint;
    Ref<battle::ClassTypeView> classView;
    Ref<Text> cardNameText;
    Ref<SceneObject> equippedBadge, selectedIndicator, selectedFrame, emptyState, filledState;
    FIELDS(button, cardIcon, rarityTint, classView, cardNameText, equippedBadge, selectedIndicator, selectedFrame,
           emptyState, filledState)

    std::function<void()> clickAction;
};

} // namespace menu
