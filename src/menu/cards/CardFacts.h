#pragma once

#include "data/design/StatData.h"
#include "data/enums/EnemyTypes.h"
#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

namespace menu {

/// What the definition of a card says, in the same terms for turrets and abilities.
struct CardFacts {
    std::string nameKey;
    std::string descriptionKey;
    Sprite picture;
    Sprite printPicture;
    TargetType targetType = TargetType::None;
    ClassType classType = ClassType::None;
};

/// Nothing for a type without a definition.
std::optional<CardFacts> FindCardFacts(const TurretItem& card);
std::optional<CardFacts> FindCardFacts(const AbilityItem& card);

/// The stats that the info popup lists, at the card's rank and level.
StatList ListedStats(const TurretItem& card);
StatList ListedStats(const AbilityItem& card);

/// The stats that the merge screen compares between two ranks.
StatList RankedStats(const TurretItem& card);
StatList RankedStats(const AbilityItem& card);

} // namespace menu
