/*
 * Looks up the card draw's tuning and applies remote replacements for it. The SetData methods of
 * the chunk tables, the chapter rows and the card curve each check the incoming record first and
 * log a warning and keep the current values if it cannot be used. Lookups can therefore rely on
 * the tables they find.
 */
#include "data/design/battle/DrawConfig.h"

#include "data/design/FindBy.h"
#include "foundation/logging/BetterDebug.h"

#include <algorithm>

namespace data {
namespace {

/// A battle plans all its offers before it begins.
constexpr int kMostCardSuggestions = 1000;

} // namespace

std::map<EDrawCategory, MinMaxFloat> ChunkRepositoryDto::ToDic() const {
    std::map<EDrawCategory, MinMaxFloat> table;
    for (const ChunkChanceEntry& entry : chunkData) {
        // emplace does not overwrite, so a false result means the category was already there.
        if (!table.emplace(entry.key, entry.value).second)
            throw std::invalid_argument(fmt::format("A chance table lists {} twice.", entry.key));
    }
    return table;
}

std::map<EDrawCategory, MinMaxFloat> ChunkTableDto::ToDictionary() const {
    std::map<EDrawCategory, MinMaxFloat> table;
    for (const ChunkChanceEntry& entry : serializedList)
        table[entry.key] = entry.value;
    return table;
}

bool ChunkRepositoryDto::IsComplete() const {
    return std::ranges::all_of(EnumValues<EDrawCategory>(), [this](EDrawCategory category) {
        const auto rows = std::ranges::count(chunkData, category, &ChunkChanceEntry::key);
        // None may be absent or appear once; Tower, UpgradeTower, RoadAndFlag and Misc must each
        // appear exactly once. A table that passes can therefore go through ToDic without a throw.
        return category == EDrawCategory::None ? rows <= 1 : rows == 1;
    });
}

const ChunkStaticData* ChunkRepository::GetChunk(EChunkType category) const {
    return FindBy(chunkData, &ChunkStaticData::category, category);
}

bool ChunkRepository::IsComplete() const {
    return std::ranges::all_of(EnumValues<EChunkType>(), [this](EChunkType phase) {
        // Refresh is checked in its own member, so a Refresh row in the list does not count.
        const ChunkStaticData* chunk = phase == EChunkType::Refresh ? &refreshChunk : GetChunk(phase);
        return chunk && chunk->chunkTable.IsComplete();
    });
}

void ChunkRepository::SetData(const ChunkRepositoryWrapper& data) {
    // The value was not sent, which is no error, so there is no warning.
    if (!data.chunkData) return;
    // Built beside the current tables and checked as a whole, so a refused record changes nothing.
    // The refresh table is carried over, as the remote value has no place for it.
    const ChunkRepository replacement{*data.chunkData, refreshChunk};
    if (!replacement.IsComplete()) {
        BetterDebug::LogWarning("[RemoteConfig] chunkData lacks a table or a row; keeping the shipped tables.");
        return;
    }
    *this = replacement;
}

// With 5 rows, chapter 9 gives row 4 and chapter -2 gives row 0. With no rows, `size() - 1` wraps
// to the largest value and at() throws.
const DrawDataPerChapter& DrawChapterStaticData::GetRelatedChapterData(int chapter) const {
    return drawDataPerChapter.at(std::min(static_cast<size_t>(std::max(0, chapter)), drawDataPerChapter.size() - 1));
}

void DrawChapterStaticData::SetData(const ChapterDrawCardConfig& data) {
    if (data.chapter_config.empty())
        return BetterDebug::LogWarning("[RemoteConfig] chapter_config has no row; keeping the rows in force.");
    drawDataPerChapter.clear();
    // Rows are stored in the order they arrive and chapter_number is not read, so the sender must
    // list them in chapter order. The tags of the former rows are dropped.
    for (const DrawCardConfig& row : data.chapter_config) {
        // Negative counts become 0 and anything above 1000 becomes 1000, which bounds the offers
        // planned for a battle.
        const int suggestions = std::clamp(row.card_suggestion, 0, kMostCardSuggestions);
        drawDataPerChapter.push_back({row.maximum_towwers, row.upgrade_score, suggestions, {}, row.c_factor});
    }
}

CardCurveConfigDTO CardCurveConfigDTO::From(const CardCurveConfig& config) {
    return {config.isLinear,          config.CardNumberScore,      config.FrontLoadMultiplier, config.BossWeight,
            config.NormalEnemyWeight, config.SinglePathTargetTile, config.DoublePathTargetTile};
}

void CardCurveConfigDTO::ApplyTo(CardCurveConfig& config) const {
    config.SetData(*this);
}

void CardCurveConfig::SetData(const CardCurveConfigDTO& data) {
    // A linear curve passes without a look at the score or multiplier. Otherwise a score of 0 is
    // refused, while a multiplier of 0 is accepted.
    const bool hasCurve = data.isLinear || (data.cardNumberScore > 0 && data.frontLoadMultiplier >= 0);
    const bool hasTileTargets = data.SinglePathTargetTile > 0 && data.DoublePathTargetTile > 0;
    if (!hasCurve || !hasTileTargets)
        return BetterDebug::LogWarning("[RemoteConfig] card_curve_config is unplayable; keeping the values in force.");
    *this = {data.isLinear,          data.cardNumberScore,      data.frontLoadMultiplier, data.bossWeight,
             data.normalEnemyWeight, data.SinglePathTargetTile, data.DoublePathTargetTile};
}

} // namespace data
