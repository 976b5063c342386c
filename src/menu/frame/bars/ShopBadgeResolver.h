#pragma once

#include "data/enums/MenuTypes.h"
#include "data/enums/ShopTypes.h"

#include <optional>

namespace menu {

struct ShopBadgeTarget {
    data::SectionType SectionType = data::SectionType::None;
    data::BadgeType BadgeType = data::BadgeType::None;
};

/// Picks the badge of the tab bar's shop button: the most tempting thing that costs nothing.
namespace ShopBadgeResolver {

std::optional<ShopBadgeTarget> TryGetFirstActiveTarget();
data::BadgeType GetMainMenuBadge();

} // namespace ShopBadgeResolver
} // namespace menu
