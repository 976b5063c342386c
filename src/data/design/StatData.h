#pragma once

#include "data/design/Operation.h"
#include "data/enums/StatTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"
#include <optional>

namespace data {

/// One number of a unit, or one change to such a number. Content files write it as a short text: "Damage 40", or
/// with an operation, "Damage Percent 25".
struct StatData {
    /// A text key. In the definitions of cards, it and the icon come from `StatResources`.
    std::string name;
    Sprite icon;
    StatTypes statType = StatTypes::None;
    float statValue = 0.0f;
    OperationType operationType = OperationType::None;

    /// Applies this entry's operation to `baseValue`.
    float ModifyValue(float baseValue, std::optional<float> initialValue = std::nullopt) const;
};

using StatList = std::vector<StatData>;

/// The first entry of that stat, or null.
const StatData* FindStat(const StatList& stats, StatTypes type);
StatData* FindStat(StatList& stats, StatTypes type);
/// A stat that the list lacks counts as 0.
float StatValue(const StatList& stats, StatTypes type);

struct StatIconData {
    std::string name;
    StatTypes statTypes = StatTypes::None;
    Sprite icon;
    FIELDS(name, statTypes, icon)
};

/// The label and icon of every stat.
struct StatResources {
    std::vector<StatIconData> statIconDatas;
    FIELDS(statIconDatas)

    /// Gives the entries that have no label or icon of their own those of their stat.
    void Label(StatList& stats) const;
};

} // namespace data

namespace engine {
ENGINE_DECLARE_CODEC(data::StatData);
}
