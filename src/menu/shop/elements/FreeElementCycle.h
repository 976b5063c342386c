#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"

namespace menu {

/// Spare: made for `ElementViewPopup`. The uses of the free gem or the free coin element, and the cooldown after the
/// last. They are kept in the profile, on the device's local clock.
class FreeElementCycle {
public:
    FreeElementCycle(SectionType elementType, int maxUses, float cooldownHours)
        : isCoin(elementType == SectionType::Coin), maxUses(maxUses), cooldownHours(cooldownHours) {}

    /// A cycle whose cooldown is over starts anew.
    int CurrentUses() const;
    bool IsUsedUp() const { return CurrentUses() >= maxUses; }
    TimeSpan GetRemainingCooldownTime() const;
    // Both save the profile.
    void CountUse() const;
    void Reset() const;

private:
    int& StoredUses() const;
    std::optional<std::string>& StoredEnd() const;

    bool isCoin;
    int maxUses;
    float cooldownHours;
};

} // namespace menu
