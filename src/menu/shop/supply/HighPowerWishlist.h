#pragma once

#include "menu/shop/supply/HighPowerSupplyService.h"

namespace menu {

struct HighPowerCardKey {
    HighPowerCardKind Kind = HighPowerCardKind::Turret;
    /// The number of the turret or ability type.
    int Type = 0;

    auto operator<=>(const HighPowerCardKey&) const = default;
};

/// One card type that can be wished for.
struct HighPowerWishlistCardData {
    HighPowerCardKey Key;
    data::ClassType ClassType = data::ClassType::None;
    std::string DisplayName;
    Sprite Icon;
    bool IsEquipped = false;
};

/// The card types that get a second ticket in the supply's draw.
class HighPowerWishlist {
public:
    static constexpr int MaximumWishlistCount = 6;

    /// The deck's types in its order, then the other owned ones by name.
    static std::vector<HighPowerWishlistCardData> GetOrderedWishlistCards();
    static bool IsWishlisted(HighPowerCardKey card);
    /// Keeps the owned types among these. True only if the stored lists changed; the caller saves.
    static bool SaveWishlist(const std::vector<HighPowerCardKey>& cards);
};

} // namespace menu
