#pragma once

#include "data/cards/JokerInventory.h"
#include "foundation/Prelude.h"

namespace foundation {
class VirtualizedGridSection;
}

namespace menu {

class JokerResourceItemView;

/// Shows the player's joker cards as extra cells of a merge screen's grid, and keeps the views of those in the slots.
/// Whether a joker may be used is for the screen to say.
class MergeJokerController : public Component {
public:
    /// A stack was tapped, at that world position.
    Event<Vec3, RarityType> OnPicked;
    /// A joker in a slot was tapped.
    Event<> OnSlotRemoved;

    /// The stack of `usableRank` leads the grid; all others follow the cards, marked. Tells whether there is one to
    /// lead.
    bool RefreshDeck(int regularCardCount, std::optional<RarityType> usableRank);
    /// Takes a joker off its stack and gives the view to put in a slot; empty when there is none to take.
    Ref<SceneObject> TrySelect(RarityType rank);
    void Reset();

private:
    int GetAvailableCount(RarityType rank) const;
    std::vector<RarityType> RanksToShow(std::optional<RarityType> usableRank) const;
    Ref<JokerResourceItemView> PooledView(std::vector<Ref<JokerResourceItemView>>& pool, size_t index) const;

    JokerKind _kind = JokerKind::None;
    Prefab _template;
    Ref<VirtualizedGridSection> grid;
    FIELDS(_kind, _template, grid)

    std::vector<Ref<JokerResourceItemView>> _deckPool;
    std::vector<Ref<JokerResourceItemView>> _slotPool;
    /// The rank of each joker in a slot.
    std::vector<RarityType> placed;
};

} // namespace menu
