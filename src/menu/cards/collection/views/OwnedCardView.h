#pragma once

#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/frame/bars/BadgeView.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class CardFace;

/// The view of an owned card, with its level-up look and its badge: all that `UnlockedTowerView` and
/// `UnlockedSkillView` have in common.
template <class Card>
class OwnedCardView : public Component {
public:
    using Data = ViewDataOf<Card>;
    static constexpr RarityType MaxRarity = RarityType::Galactic;

    /// Replaces the listeners of the button with the card's own click.
    void Show(const Data& data);
    /// For display only: the card cannot be clicked, and its badge stays as it is.
    void UpdateOnlyView(const Data& data);
    void RefreshBadge();
    void SetNotMergeableVisible(bool visible);

    const CardPtr<Card>& ShownCard() const { return card; }
    /// The data last given to `Show`.
    const Data& BoundData() const { return boundData; }
    Ref<engine::Button> Button() const { return button; }

protected:
    virtual void OnClick() = 0;
    static bool IsOnMergeScreen();

private:
    void ShowFace(const Data& data);
    BadgeType ChooseBadge() const;

    Ref<CardFace> face;
    Ref<engine::Button> button;
    Ref<BadgeView> badgeView;
    OptionalRef<SceneObject> notMergeableView;
    FIELDS(face, button, badgeView, notMergeableView)

    CardPtr<Card> card;
    Data boundData;
};

extern template class OwnedCardView<TurretItem>;
extern template class OwnedCardView<AbilityItem>;

} // namespace menu
