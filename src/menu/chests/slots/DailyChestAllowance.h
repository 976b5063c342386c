#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// How many more chests may be removed, or sped up, for an ad on this UTC day. The count is kept in the profile.
class DailyChestAllowance {
public:
    enum class Kind { Delete, SpeedUp };
    static constexpr int kUsesPerDay = 3;

    explicit DailyChestAllowance(Kind kind) : kind(kind) {}

    /// Takes today's count from the profile, or starts a new day.
    void Load();
    void Reset();
    void Use();

    int Count() const { return count; }
    /// Only an allowance that is used up renews while the menu stays open.
    bool IsDueForReset() const;
    /// Zero while uses are left.
    TimeSpan ResetTimeRemaining() const;

private:
    void Store() const;

    Kind kind;
    int count = 0;
    DateTime day;
};

} // namespace menu
