#pragma once

#include "data/enums/CardTypes.h"

namespace economy {

/// How far a card of a rank can be levelled, and what a merge of that rank takes. A rank outside 1 to 10 allows
/// nothing.
class CardProgressionRules {
public:
    static constexpr int LevelsPerRank = 10;
    static constexpr data::RarityType LastThreeCardRank = data::RarityType::Rare;
    static constexpr int ThreeCardMergeCount = 3;
    static constexpr int TwoCardMergeCount = 2;
    static constexpr int MaxEarlyRankJokers = 1;
    static constexpr data::RarityType MaxRank = data::RarityType::Galactic;

    static bool IsPlayableRank(data::RarityType rank);
    static bool CanRankUp(data::RarityType rank);
    static int GetMaxDisplayLevel(data::RarityType rank);
    static bool CanLevelUp(data::RarityType rank, int storedZeroBasedLevel);

    /// The cards of one merge, the selected one included.
    static int GetRequiredCardCount(data::RarityType rank);
    /// The cards that one merge consumes.
    static int GetRequiredIngredientCount(data::RarityType rank);
    static bool IsMergeSelectionComplete(data::RarityType rank, int selectedCardCount);
    static int GetMaximumCardJokers(data::RarityType rank);
    static bool IsValidMergeComposition(data::RarityType rank, int regularIngredientCount, int jokerCount);
};

} // namespace economy
