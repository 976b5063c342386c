#include "menu/chests/slots/DailyChestAllowance.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"

namespace menu {

using app::TimeManager;

void DailyChestAllowance::Load() {
    const UserProfile& profile = CurrentProfile();
    if (kind == Kind::Delete) {
        const auto record = profile.DailyChestDeleteDto.value_or(DailyChestDeleteDto());
        count = record.DeleteCount;
        day = record.CurrentDateTime;
    } else {
        const auto record = profile.DailyChestSpeedUpDto.value_or(DailyChestSpeedUpDTO());
        count = record.SpeedUpCount;
        day = record.CurrentDateTime;
    }
    if (day != TimeManager::UtcNow().Date()) Reset();
}

void DailyChestAllowance::Reset() {
    count = kUsesPerDay;
    day = TimeManager::UtcNow().Date();
    Store();
}

void DailyChestAllowance::Use() {
    --count;
    Store();
}

bool DailyChestAllowance::IsDueForReset() const {
    return count < 1 && ResetTimeRemaining() == TimeSpan();
}

TimeSpan DailyChestAllowance::ResetTimeRemaining() const {
    return count < 1 ? std::max(day.AddDays(1) - TimeManager::UtcNow(), TimeSpan()) : TimeSpan();
}

void DailyChestAllowance::Store() const {
    if (kind == Kind::Delete) {
        CurrentProfile().DailyChestDeleteDto = DailyChestDeleteDto{count, day};
    } else {
        CurrentProfile().DailyChestSpeedUpDto = DailyChestSpeedUpDTO{count, day};
    }
    Hub().SaveProfile();
}

} // namespace menu
