#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace menu {

class SmallAbilityView;
class SwapCancelRaycastFilter;
class UnlockedSkillView;
class UnlockedTowerView;

/// Lets the player choose which card of a full deck makes way for a new one. The candidates wiggle, a backdrop takes
/// every other touch as a cancel, and the new card flies to its place.
class DeckSwapSelection : public Component {
public:
    /// Nothing starts for a card that the collection does not list.
    void EnterTurretSelectionForSwap(const TurretItem& card, const std::vector<Ref<UnlockedTowerView>>& deckCards);
    void EnterAbilitySelectionForSwap(const AbilityItem& card, const std::vector<Ref<SmallAbilityView>>& slots);
    /// Safe to call when no selection runs.
    void Cancel();

    void OnBound() override;
    void OnDisabled() override { Cancel(); }

private:
    template <class View, class Data, class Flier>
    void BeginSwapSelection(const Data& waiting, const std::vector<Ref<View>>& views, Ref<Flier> flier);
    template <class View, class Data, class Flier>
    void Choose(const Data& waiting, Ref<View> chosen, Ref<Flier> flier);
    template <class Data, class Flier>
    void ShowAnimatedCard(const Data& card, Ref<Flier> flier, Vec3 start, Vec3 landing);

    Ref<UnlockedTowerView> animatingCardView;
    Ref<UnlockedSkillView> animatingAbilityView;
    Ref<Button> swapCancelBackdropButton;
    Ref<SwapCancelRaycastFilter> swapCancelBackdrop;
    FIELDS(animatingCardView, animatingAbilityView, swapCancelBackdropButton, swapCancelBackdrop)

    bool isSelecting = false;
    bool _scrollWasEnabled = true;
    /// Each puts one candidate back to rest.
    std::vector<std::function<void()>> releases;
};

} // namespace menu
