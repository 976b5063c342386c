#pragma once

#include "data/design/battle/DrawConfig.h"
#include "foundation/Prelude.h"

namespace battle {

using CardKeys = std::vector<std::string>;

/// One phase of the plan, and its length in offers.
struct ChunkInGameData {
    EChunkType kind = EChunkType::Initial;
    int _max = 0;
    std::map<EDrawCategory, MinMaxFloat> chunkTableData = {};
};

/// Chooses the three cards of each offer. The seed and the place in the plan are stored, so that a resumed run goes on
/// where it stood.
class DrawCardSystem : public SceneSingleton<DrawCardSystem> {
public:
    /// Listeners may change the keys of the offer.
    Event<CardKeys&> OnSuggestedCard;

    void Init();
    CardKeys GetSuggestionCard();
    CardKeys GetRefreshedCard();
    /// One more key, by the weights of these two categories, which the hand lacks and the draw may bring.
    std::string DrawTowerOrUpgrade(const CardKeys& hand);
    /// The player has taken a card of the offer.
    void EnterNextStep();

    /// The number of offers planned for the chapter.
    int CardSuggestions() const;
    int MaxTowers() const;
    int SpawnedTowers() const;
    int SpawnedFlages() const;
    float TowerBalanceValue() const;
    float FlagBalanceValue() const;
    /// How crowded the board beside the road is, from 0.2 to 1.
    float GetCongestion() const;
    float GetChance(EDrawCategory category) const;
    /// Path 1 ends at the edge of the board.
    bool IsSpawnFrontTileRoadBlocked() const;
    const std::vector<ChunkInGameData>& Plan() const { return allChunk; }
    const ChunkInGameData& ActiveChunk() const { return allChunk.at(activeChunk); }
    float LerpPosition() const;

    static std::vector<ChunkInGameData> GenerateChunks(int totalCardSuggestions, Rng& random);

private:
    CardKeys CalculateCategoryChances(const CardKeys& excluded);
    std::vector<EDrawCategory> PickThreeBasedOnWeights();
    void ReplaceOneRoadByField(CardKeys& keys);
    void EnterTargetChunk(int index);

    std::vector<ChunkInGameData> allChunk;
    size_t activeChunk = 0;
    Rng _random;
    CardKeys _lastSuggestedCards;
    /// Those that the last draw had to avoid.
    CardKeys excludedCards;
    bool _isInit = false;
    bool _refreshedOnce = false;
    bool _isRefresh = false;
    bool _suggesting = false;
};

} // namespace battle
