#pragma once

#include <vector>

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct JokerCardStack {
    RarityType rarityType = RarityType::None;
    int count = 0;

    FIELDS(rarityType, count)
};

/// The player's wildcards: joker prints stand in for prints in a level-up, joker cards for a card in a merge.
/// Prints have no rank; cards are counted for each rank.
class JokerInventory {
public:
    int jokerBlueprints = 0;
    int jokerGreenprints = 0;
    std::vector<JokerCardStack> turretCards;
    std::vector<JokerCardStack> abilityCards;

    static bool IsValid(JokerKind kind, RarityType rarityType);

    /// Clamps the print counts at 0 and leaves one stack, not empty, for each rank.
    void EnsureInitialized();
    int GetCount(JokerKind kind, RarityType rarityType = RarityType::None);
    bool HasAny(JokerKind kind);
    bool Add(JokerKind kind, int amount, RarityType rarityType = RarityType::None);
    bool CanSpend(JokerKind kind, int amount, RarityType rarityType = RarityType::None);
    bool TrySpend(JokerKind kind, int amount, RarityType rarityType = RarityType::None);

    FIELDS(jokerBlueprints, jokerGreenprints, turretCards, abilityCards)

private:
    std::vector<JokerCardStack>& StacksOf(JokerKind kind);
    /// The count behind a valid kind and rank; null for a rank without a stack.
    int* FindCounter(JokerKind kind, RarityType rarityType);
};

} // namespace data
