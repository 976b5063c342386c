#include "menu/chests/slots/ChestRules.h"

#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "foundation/logging/BetterDebug.h"

namespace menu::ChestRules {
namespace {

constexpr double kDebugMinutesPerHour = 0.5;
constexpr int kMinutesPerHour = 60;

int UnlockHours(ChestType chestType) {
    const ChestData* chestData = GetChestDataByType(chestType);
    return chestData ? chestData->unlockTime : 0;
}

} // namespace

const ChestData* GetChestDataByType(ChestType chestType) {
    return AppData::Instance()->chestResources->Get(chestType);
}

TimeSpan RemainingTime(const ActiveChest& chest, DateTime now) {
    return std::max(chest.ChestSaveTime() - now, TimeSpan());
}

bool HasFinishedUnlocking(const ActiveChest& chest, DateTime now) {
    return chest.ChestSaveTimeBinary != 0 && chest.ChestSaveTime() <= now;
}

ChestPtr FindUnlockingChest(const std::vector<ChestPtr>& chests, DateTime now) {
    for (const ChestPtr& chest : chests) {
        if (chest->isSelected && chest->ChestSaveTime() > now) return chest;
    }
    return nullptr;
}

ChestViewState CalculateChestState(const ChestPtr& chest, const ChestPtr& unlockingChest, DateTime now) {
    if (!chest) return ChestViewState::None;
    if (chest->ChestType == ChestType::Tutorial) return chest->isFree ? ChestViewState::Free : ChestViewState::Locked;
    if (HasFinishedUnlocking(*chest, now)) return ChestViewState::Ready;
    if (chest == unlockingChest) return ChestViewState::Unlocking;
    return unlockingChest ? ChestViewState::Queued : ChestViewState::Locked;
}

TimeSpan UnlockDuration(ChestType chestType) {
    const int hours = UnlockHours(chestType);
    return BetterDebug::CanLog() ? TimeSpan::FromMinutes(hours * kDebugMinutesPerHour) : TimeSpan::FromHours(hours);
}

int CalculateGemCostForChest(const ActiveChest& chest, DateTime now) {
    const TimeSpan remaining = RemainingTime(chest, now);
    if (remaining == TimeSpan()) return 0;
    return std::max(1, RoundToInt(remaining.TotalMinutes() * static_cast<double>(GEMS_PER_MINUTE)));
}

int FullGemCost(ChestType chestType) {
    return RoundToInt(static_cast<float>(UnlockHours(chestType) * kMinutesPerHour) * GEMS_PER_MINUTE);
}

} // namespace menu::ChestRules
