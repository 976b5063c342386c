#pragma once

#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

// The lists of cards that the merge screens show, for `TurretItem` and `AbilityItem`.
namespace menu {

/// Mergeable cards first, then from the highest rank down, then by type. Cards without design data are left out.
/// Of equal ones the best trained comes first, and then the others from the least trained up. A merge keeps only the
/// best level, so whoever picks them as they lie loses the least.
template <class Card>
Cards<Card> SortForMerging(Cards<Card> cards);

/// Of the cards that merge-all made, those that it did not merge further, grouped by type and rank.
template <class Card>
Cards<Card> SurvivorsOfMergeAll(const Cards<Card>& made, const Cards<Card>& owned);

} // namespace menu
