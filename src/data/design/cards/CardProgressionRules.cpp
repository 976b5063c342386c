/*
 * Derives level caps and merge costs from a card's rank alone, without any state. The
 * playable-rank and rank-up checks guard the other rules, so that a rank out of range yields zero
 * or false.
 */
#include "data/design/cards/CardProgressionRules.h"

namespace data {

bool CardProgressionRules::IsPlayableRank(RarityType rank) {
    return rank >= RarityType::Common && rank <= MaxRank;
}

bool CardProgressionRules::CanRankUp(RarityType rank) {
    return IsPlayableRank(rank) && rank != MaxRank;
}

int CardProgressionRules::GetMaxDisplayLevel(RarityType rank) {
    return IsPlayableRank(rank) ? static_cast<int>(rank) * LevelsPerRank : 0;
}

bool CardProgressionRules::CanLevelUp(RarityType rank, int storedZeroBasedLevel) {
    // Rank 1 has ten levels, stored as 0 to 9, so 8 can still rise and 9 cannot. For an unplayable
    // rank the limit is -1, which no level passes.
    return storedZeroBasedLevel >= 0 && storedZeroBasedLevel < GetMaxDisplayLevel(rank) - 1;
}

int CardProgressionRules::GetRequiredCardCount(RarityType rank) {
    if (!CanRankUp(rank)) return 0;
    return rank <= LastThreeCardRank ? ThreeCardMergeCount : TwoCardMergeCount;
}

int CardProgressionRules::GetRequiredIngredientCount(RarityType rank) {
    return CanRankUp(rank) ? GetRequiredCardCount(rank) - 1 : 0;
}

bool CardProgressionRules::IsMergeSelectionComplete(RarityType rank, int selectedCardCount) {
    return CanRankUp(rank) && selectedCardCount >= GetRequiredCardCount(rank);
}

int CardProgressionRules::GetMaximumCardJokers(RarityType rank) {
    return IsPlayableRank(rank) && rank <= LastThreeCardRank ? MaxEarlyRankJokers : 0;
}

bool CardProgressionRules::IsValidMergeComposition(RarityType rank, int regularIngredientCount, int jokerCount) {
    if (!CanRankUp(rank) || jokerCount < 0 || jokerCount > GetMaximumCardJokers(rank)) return false;
    // A joker replaces one ingredient: a three-card merge takes two cards, or one card and one
    // joker, while a two-card merge takes one card and no joker.
    return regularIngredientCount == GetRequiredIngredientCount(rank) - jokerCount;
}

} // namespace data
