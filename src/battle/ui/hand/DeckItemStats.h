#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {
struct AbilityData;
struct BaseItemData;
} // namespace data

namespace battle {

/// One stat before and after an upgrade.
struct DeckItemTurretUpgradeStat {
    /// A text key.
    std::string Title;
    float OriginalValue = 0;
    float UpgradedValue = 0;
    StatTypes StatType = StatTypes::None;
    OperationType OperationType = OperationType::None;
};

using UpgradeRows = std::vector<DeckItemTurretUpgradeStat>;

/// What the back of a card shows: a card or an ability, with its present stats or those of an upgrade.
struct DeckItemContentDto {
    std::shared_ptr<BaseItemData> ItemData{};
    const data::AbilityData* AbilityData = nullptr;
    StatList InfoStats{};
    UpgradeRows UpgradeStats{};
};

} // namespace battle
