#pragma once

#include "data/enums/CardTypes.h"
#include "menu/shop/supply/HighPowerSupplyService.h"

namespace menu {

struct CardKey {
    HighPowerCardKind Kind = HighPowerCardKind::Turret;
    /// The number of the turret or ability type.
    int Type = 0;

    auto operator<=>(const CardKey&) const = default;
};

/// One card type that can be wished for.
struct HighPowerWishlistCardData {
    CardKey key;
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

    /// Keeps the owned types among these. True only if the stored lists changed; the caller saves.
    static bool SaveWishlist(const std::vector<TurretType>& turretTypes, const std::vector<AbilityType>& abilityTypes);
};

} // namespace menu
