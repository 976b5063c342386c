/*
 * Counts the units of waves, stores remote overrides, and reads and writes wave entries as JSON.
 * Enemies and bosses share one reader: a text in content goes through `ReadShortForm`, and
 * anything else through an adapter that maps the long key names onto the entry. Writing uses the
 * long names.
 */
#include "data/design/chapters/WaveConfig.h"

#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {

int WaveData::TotalEnemyCount() const {
    // Summed in 64 bits, since a few large counts could overflow an int before the clamp.
    int64_t total = 0;
    for (const WaveBossData& bosses : waveBossDatas)
        total += bosses.count;
    for (const WaveEnemyData& enemies : waveEnemyDatas)
        total += enemies.count;
    return ClampToInt(total);
}

int WaveConfig::GetTotalEnemy() const {
    int64_t total = 0;
    for (const WaveData& wave : waveEnemyDatas)
        total += wave.TotalEnemyCount();
    return ClampToInt(total);
}

void OverrideWaveConfigLocalData::SetData(const OverrideWaveConfigRemoteData& data) {
    // Replaces what an earlier call stored, rather than adding to it.
    Value = data;
    BetterDebug::Log("[RemoteConfig] Fetched {} wave overrides.", Value.size());
}

} // namespace data

namespace engine {
namespace {

/// The long forms, which the remote overrides use.
struct EnemyFields {
    // Reading the adapter fills the caller's entry through this reference, so the entry must
    // outlive it.
    data::WaveEnemyData& entry;
    FIELDS(Named("enemyType", entry.enemyType), Named("spawnPoint", entry.spawnPoint),
           Named("enemyLevel", entry.enemyLevel), Named("count", entry.count))
};

struct BossFields {
    data::WaveBossData& entry;
    FIELDS(Named("bossType", entry.bossType), Named("spawnPoint", entry.spawnPoint),
           Named("bossLevel", entry.bossLevel), Named("count", entry.count))
};

std::optional<int> NumberAfter(std::string_view prefix, std::string_view word) {
    // An empty prefix fits every word, so a plain count passes the same range check as "L12",
    // which gives 12 for the prefix "L".
    const auto number = word.starts_with(prefix) ? ParseInteger(word.substr(prefix.size())) : std::nullopt;
    if (!number || !std::in_range<int>(*number)) return std::nullopt;
    return static_cast<int>(*number);
}

template <class Entry, class UnitType>
Entry ReadShortForm(const std::string& text) {
    const std::vector<std::string_view> words = Split(text, " ");
    if (words.size() == 3 || words.size() == 4) {
        const auto count = NumberAfter("", words[0]);
        const auto type = ParseEnum<UnitType>(words[1]);
        const auto level = NumberAfter("L", words[2]);
        const auto path = words.size() == 4 ? NumberAfter("P", words[3]) : 1;
        // The text "6 Ranger L12 P2" starts with the count, but the entry takes type, path, level,
        // count. Without a fourth word the path is 1.
        if (count && type && level && path) return {*type, *path, *level, *count};
    }
    throw JsonError(fmt::format("'{}' is not like '6 Ranger L12' or '6 Ranger L12 P2'", text));
}

template <class Fields, class UnitType, class Entry>
void ReadEntry(Entry& entry, const Json& json, FieldReader& reader) {
    // Outside content a text is not taken as the short form and goes on to the codec below.
    if (json.IsString() && reader.IsContent()) {
        entry = ReadShortForm<Entry, UnitType>(json.AsString());
        return;
    }
    Fields fields{entry};
    Codec<Fields>::Read(fields, json, reader);
}

} // namespace

void Codec<data::WaveEnemyData>::Read(data::WaveEnemyData& entry, const Json& json, FieldReader& reader) {
    ReadEntry<EnemyFields, data::EnemyType>(entry, json, reader);
}

Json Codec<data::WaveEnemyData>::Write(const data::WaveEnemyData& entry, JsonForm form) {
    // The adapter needs a mutable reference, so a constant entry is written by way of a copy.
    data::WaveEnemyData copy = entry;
    return ToJson(EnemyFields{copy}, form);
}

void Codec<data::WaveBossData>::Read(data::WaveBossData& entry, const Json& json, FieldReader& reader) {
    ReadEntry<BossFields, data::BossType>(entry, json, reader);
}

Json Codec<data::WaveBossData>::Write(const data::WaveBossData& entry, JsonForm form) {
    data::WaveBossData copy = entry;
    return ToJson(BossFields{copy}, form);
}

} // namespace engine
