/*
 * Finds, applies and labels stat entries, and defines how they are read from and written to JSON.
 * Reading accepts a short text in content files and an object with named fields elsewhere; writing
 * always produces the object. Icons are not part of either form, so they have to be filled in by
 * labelling after a load.
 */
#include "data/design/StatData.h"

#include "data/design/FindBy.h"
#include "engine/core/Strings.h"

namespace data {

float StatData::ModifyValue(float baseValue, std::optional<float> initialValue) const {
    return Operation::ApplyOperation(baseValue, statValue, operationType, initialValue);
}

const StatData* FindStat(const StatList& stats, StatTypes type) {
    return FindBy(stats, &StatData::statType, type);
}

StatData* FindStat(StatList& stats, StatTypes type) {
    return FindBy(stats, &StatData::statType, type);
}

// A caller cannot tell a missing stat from one stored as 0; use FindStat where that matters.
float StatValue(const StatList& stats, StatTypes type) {
    const StatData* stat = FindStat(stats, type);
    return stat ? stat->statValue : 0.0f;
}

void StatResources::Label(StatList& stats) const {
    for (StatData& stat : stats) {
        const StatIconData* look = FindBy(statIconDatas, &StatIconData::statTypes, stat.statType);
        // A stat without a row in the table keeps its blanks; it is not an error.
        if (!look) continue;
        if (stat.name.empty()) stat.name = look->name;
        if (!stat.icon) stat.icon = look->icon;
    }
}

} // namespace data

namespace engine {
namespace {

/// The long form, which is also the stored one.
struct StatFields {
    // A reference, so that reading through this wrapper fills the caller's entry directly.
    data::StatData& stat;
    FIELDS(Named("name", stat.name), Named("statType", stat.statType), Named("statValue", stat.statValue),
           Named("operationType", stat.operationType))
};

// "Damage Percent 25" splits into stat, operation and value; "Damage 40" has two words and gets
// the operation None.
void ReadShortForm(data::StatData& stat, const std::string& text) {
    const std::vector<std::string_view> words = Split(text, " ");
    if (words.size() < 2 || words.size() > 3)
        throw JsonError(fmt::format("'{}' is not 'Stat [Operation] value'", text));

    const auto type = ParseEnum<data::StatTypes>(words.front());
    const auto operation = words.size() == 3 ? ParseEnum<data::OperationType>(words[1]) : data::OperationType::None;
    const auto value = ParseNumber(words.back());
    // Checked before the first assignment, so a bad text throws and leaves the entry unchanged.
    if (!type || !operation || !value) throw JsonError(fmt::format("'{}' names no stat, operation or number", text));
    stat.statType = *type;
    stat.operationType = *operation;
    stat.statValue = static_cast<float>(*value);
}

} // namespace

void Codec<data::StatData>::Read(data::StatData& stat, const Json& json, FieldReader& reader) {
    // Outside content files a string falls through to the field reader, so the short form is not
    // accepted there.
    if (json.IsString() && reader.IsContent()) return ReadShortForm(stat, json.AsString());
    StatFields fields{stat};
    Codec<StatFields>::Read(fields, json, reader);
}

Json Codec<data::StatData>::Write(const data::StatData& stat, JsonForm form) {
    // StatFields needs a mutable reference, and `stat` is const.
    data::StatData copy = stat;
    return ToJson(StatFields{copy}, form);
}

} // namespace engine
