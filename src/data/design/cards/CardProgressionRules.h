#pragma once

#include "data/enums/CardTypes.h"

namespace data {

/// How far a card of a rank can be levelled, and what a merge of that rank takes. A rank outside 1 to 10 allows
/// nothing.
class CardProgressionRules {
public:
    static constexpr int LevelsPerRank = 10;
    static constexpr RarityType LastThreeCardRank = RarityType::Rare;
    static constexpr int ThreeCardMergeCount = 3;
    static constexpr int TwoCardMergeCount = 2;
    static constexpr int MaxEarlyRankJokers = 1;
    static constexpr RarityType MaxRank = RarityType::Galactic;

    static bool IsPlayableRank(RarityType rank);
    static bool CanRankUp(RarityType rank);
    static int GetMaxDisplayLevel(RarityType rank);
    static bool CanLevelUp(RarityType rank, int storedZeroBasedLevel);

    /// The cards of one merge, the selected one included.
    static int GetRequiredCardCount(RarityType rank);
    /// The cards that one merge consumes.
    static int GetRequiredIngredientCount(RarityType rank);
    static bool IsMergeSelectionComplete(RarityType rank, int selectedCardCount);
    static int GetMaximumCardJokers(RarityType rank);
    static bool IsValidMergeComposition(RarityType rank, int regularIngredientCount, int jokerCount);
};

} // namespace data
