#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"

namespace menu {

/// The uses of the free gem or the free coin element, and the cooldown after the last. They are kept in the profile,
/// on the device's local clock.
class FreeElementCycle {
public:
    static constexpr int kMaxUses = 3;
    static constexpr double kCooldownHours = 3;

    explicit FreeElementCycle(SectionType elementType) : isCoin(elementType == SectionType::Coin) {}

    /// A cycle whose cooldown is over starts anew.
    int CurrentUses() const;
    bool IsUsedUp() const { return CurrentUses() >= kMaxUses; }
    TimeSpan GetRemainingCooldownTime() const;
    /// Saves the profile.
    void CountUse() const;

private:
    int& StoredUses() const;
    std::optional<std::string>& StoredEnd() const;

    bool isCoin;
};

} // namespace menu
