#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"
#include <map>
#include <optional>

namespace data {

/// The phases of a battle's card draw.
ENUM(EChunkType, Initial = 0, Normal = 1, Rest = 2, Upgrade = 3, Refresh = 4)

ENUM(EDrawCategory, None = 0, Tower = 1, UpgradeTower = 2, RoadAndFlag = 3, Misc = 4)

/// A category's weight at the start of a phase, and its growth over the phase.
struct MinMaxFloat {
    float startChance = 0.0f;
    float endChance = 0.0f;
    FIELDS(startChance, endChance)
};

struct ChunkChanceEntry {
    EDrawCategory key = EDrawCategory::None;
    MinMaxFloat value;
    FIELDS(key, value)
};

struct ChunkRepositoryDto {
    std::vector<ChunkChanceEntry> chunkData;
    FIELDS(chunkData)

    /// Throws for a repeated category.
    std::map<EDrawCategory, MinMaxFloat> ToDic() const;
    /// Whether each of the four categories has exactly one row.
    bool IsComplete() const;
};

/// The chance table of one kind of phase.
struct ChunkStaticData {
    EChunkType category = EChunkType::Initial;
    ChunkRepositoryDto chunkTable;
    FIELDS(category, chunkTable)
};

/// Spare: a chance table as a list in which a later row replaces an earlier one.
struct ChunkTableDto {
    std::vector<ChunkChanceEntry> serializedList;
    FIELDS(serializedList)

    std::map<EDrawCategory, MinMaxFloat> ToDictionary() const;
};

/// Spare: a phase with such a list.
struct ChunkStaticDataDto {
    EChunkType category = EChunkType::Initial;
    ChunkTableDto chunkTable;
    FIELDS(category, chunkTable)
};

/// The remote value "chunkData".
struct ChunkRepositoryWrapper {
    std::optional<std::vector<ChunkStaticData>> chunkData;
    FIELDS(chunkData)
};

struct ChunkRepository {
    std::vector<ChunkStaticData> chunkData;
    ChunkStaticData refreshChunk;
    FIELDS(chunkData, refreshChunk)

    const ChunkStaticData* GetChunk(EChunkType category) const;
    /// Whether the draw finds a whole table for every phase.
    bool IsComplete() const;
    /// Tables that would leave the draw without an answer are refused.
    void SetData(const ChunkRepositoryWrapper& data);
};

struct DrawDataPerChapter {
    int maximumTowers = 0;
    float upgradeMultiplier = 0.0f;
    int cardSuggestions = 0;
    std::vector<TurretTagType> tags;
    float cFactor = 0.4f;
    FIELDS(maximumTowers, upgradeMultiplier, cardSuggestions, tags, cFactor)
};

struct DrawCardConfig {
    int chapter_number = 0;
    int card_suggestion = 0;
    int maximum_towwers = 0;
    float upgrade_score = 0.0f;
    float c_factor = 0.0f;
    FIELDS(chapter_number, card_suggestion, maximum_towwers, upgrade_score, c_factor)
};

/// The remote value "chapter_config".
struct ChapterDrawCardConfig {
    std::vector<DrawCardConfig> chapter_config;
    FIELDS(chapter_config)
};

/// The card draw's tuning, with a row for each chapter.
struct DrawChapterStaticData {
    float towerMultiplier = 0.0f;
    float flagMultiplier = 0.0f;
    int intendedFlags = 0;
    float tagMultiplier = 0.0f;
    float roadMultiplier = 0.0f;
    float alpha = 0.7f;
    std::vector<DrawDataPerChapter> drawDataPerChapter;
    FIELDS(towerMultiplier, flagMultiplier, intendedFlags, tagMultiplier, roadMultiplier, alpha, drawDataPerChapter)

    /// The chapter's row, or the nearest one.
    const DrawDataPerChapter& GetRelatedChapterData(int chapter) const;
    void SetData(const ChapterDrawCardConfig& data);
};

struct CardCurveConfig;

/// The remote value "card_curve_config".
struct CardCurveConfigDTO {
    bool isLinear = false;
    float cardNumberScore = 0.0f;
    float frontLoadMultiplier = 0.0f;
    float bossWeight = 0.0f;
    float normalEnemyWeight = 0.0f;
    float SinglePathTargetTile = 0.0f;
    float DoublePathTargetTile = 0.0f;
    FIELDS(isLinear, cardNumberScore, frontLoadMultiplier, bossWeight, normalEnemyWeight, SinglePathTargetTile,
           DoublePathTargetTile)

    static CardCurveConfigDTO From(const CardCurveConfig& config);
    void ApplyTo(CardCurveConfig& config) const;
};

/// How kills fill the bar that brings the next card offer.
struct CardCurveConfig {
    bool isLinear = false;
    float CardNumberScore = 10.0f;
    float FrontLoadMultiplier = 0.25f;
    float BossWeight = 20.0f;
    float NormalEnemyWeight = 1.0f;
    /// Free building cells along the road that count as an uncrowded board.
    float SinglePathTargetTile = 5.0f;
    float DoublePathTargetTile = 10.0f;
    FIELDS(isLinear, CardNumberScore, FrontLoadMultiplier, BossWeight, NormalEnemyWeight, SinglePathTargetTile,
           DoublePathTargetTile)

    /// A record that would bring endless offers, or leave the draw without an answer, is refused.
    void SetData(const CardCurveConfigDTO& data);
};

} // namespace data
