#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"
#include <functional>

namespace data {

class AppData;
struct BaseItemData;

/// The level that an upgrade card would raise a tower type to; nothing for a type that is not on the board.
using NextLevelLookup = std::function<std::optional<int>(TurretType)>;

/// The card that a key of the battle's draw stands for, or null. A key that names nothing is a straight road.
/// Upgrade cards are shared, and get the picture of their next level here.
std::shared_ptr<BaseItemData> FindSuggestedCard(const AppData& appData, std::string_view key,
                                                const NextLevelLookup& nextLevelOf);

} // namespace data
