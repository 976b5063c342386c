#pragma once

#include "data/enums/DeckItemTypes.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace data {
struct BaseItemData;
struct TurretItemData;
} // namespace data

namespace battle {

class ClassTypeView;
class DeckItem;
class DeckItemFlipAnimation;
class DeckItemInfo;
class DeckItemStar;
class DeckItemUpgradeStatText;

/// One card of the hand. A click plays it, and its info button turns it over.
class DeckItemView : public Component, public IDragHandler {
public:
    /// Cards are played by a click only.
    static constexpr bool IsCardDragPlacementEnabled = false;

    void InitView();
    void UpdateView(std::shared_ptr<BaseItemData> card);
    void Show(float delayInSeconds = 0);
    void Hide(float delayInSeconds = 0);

    /// Plays the card, and returns the item that this puts on the board, if any. With the zero position the battle
    /// picks the spot.
    Ref<DeckItem> OnItemClicked(Vec3 position);
    void OnInfoButtonClicked();
    void OnReturnToCardButtonClicked();

    const std::shared_ptr<BaseItemData>& CardItem() const { return cardItem; }
    DeckItemType ItemType() const;
    Ref<Button> ButtonItem() const { return buttonItem; }

    void OnBound() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    void PlayAnimation(float targetPositionY, float delayInSeconds);
    void ShowFaceControls(bool face);
    void FlipToFace();
    Color HandleColor(const BaseItemData& card) const;
    Color HandleTurretColor(const TurretItemData& tower) const;
    void SetClassType();
    void HandleStars();
    bool IsDragAllowed() const;
    void TriggerItemActionFromDrag();

    Ref<Transform> root;
    Ref<RectTransform> cardContainer;
    Ref<Image> img;
    Ref<Image> background;
    Ref<Text> title;
    Ref<Button> buttonItem;
    Ref<ClassTypeView> classTypeView;
    std::vector<Ref<DeckItemStar>> stars;
    Color normalColor;
    Color upgradeColor;
    Color turretColor;
    Ref<DeckItemUpgradeStatText> upgradeStatText;
    Ref<RectTransform> upgradePanel;
    Ref<Text> upgradeTitle;
    Ref<Button> buttonInfo;
    Ref<DeckItemFlipAnimation> deckItemFlipAnimation;
    Ref<Button> buttonReturnToCard;
    Ref<DeckItemInfo> deckItemInfo;
    std::vector<Ref<Image>> glowImages;
    FIELDS(root, cardContainer, img, background, title, buttonItem, classTypeView, stars, normalColor, upgradeColor,
           turretColor, upgradeStatText, upgradePanel, upgradeTitle, buttonInfo, deckItemFlipAnimation,
           buttonReturnToCard, deckItemInfo, glowImages)

    std::shared_ptr<BaseItemData> cardItem;
    bool dragTriggered = false;
    Tween slide;
};

} // namespace battle
