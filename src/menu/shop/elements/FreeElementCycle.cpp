#include "menu/shop/elements/FreeElementCycle.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"

namespace menu {

int& FreeElementCycle::StoredUses() const {
    return isCoin ? CurrentProfile().coinAdUses : CurrentProfile().adUses;
}

std::optional<std::string>& FreeElementCycle::StoredEnd() const {
    return isCoin ? CurrentProfile().coinAdCooldownEndTime : CurrentProfile().adCooldownEndTime;
}

TimeSpan FreeElementCycle::GetRemainingCooldownTime() const {
    const std::optional<DateTime> end = DateTime::Parse(StoredEnd().value_or(""));
    return end ? std::max(*end - Time::DeviceLocalNow(), TimeSpan{}) : TimeSpan{};
}

int FreeElementCycle::CurrentUses() const {
    const bool isOver = StoredUses() >= maxUses && GetRemainingCooldownTime() == TimeSpan{};
    return isOver ? 0 : StoredUses();
}

void FreeElementCycle::CountUse() const {
    StoredUses() = CurrentUses() + 1;
    if (StoredUses() >= maxUses)
        StoredEnd() = Time::DeviceLocalNow().AddHours(cooldownHours).WithKind(DateTimeKind::Unspecified).ToString();
    Hub().SaveProfile();
}

void FreeElementCycle::Reset() const {
    StoredUses() = 0;
    Hub().SaveProfile();
}

} // namespace menu
