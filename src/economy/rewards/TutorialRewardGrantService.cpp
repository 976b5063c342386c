/*
 * Turns the configured tutorial entries into a reward result and, for a grant, pays that result
 * out. Previews and grants both go through BuildResult, so while the configuration stays the same,
 * a grant pays what the preview showed. The service keeps no note of what it has granted: each
 * grant call pays again.
 */
#include "economy/rewards/TutorialRewardGrantService.h"

#include "data/CurrentSave.h"
#include "economy/rewards/CardFamilies.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "foundation/services/AppServiceLocator.h"

namespace economy {

namespace {

constexpr bool kIgnoreCase = true;

void WarnSkipped(const TutorialRewardEntryDto& entry) {
    BetterDebug::LogWarning(fmt::format("[TutorialRewards] Skipped the entry {} '{}' of amount {}.", entry.type,
                                        entry.itemId, entry.amount));
}

template <class Type, class Print>
void AppendPrints(const TutorialRewardEntryDto& entry, std::vector<Print>& prints) {
    // An id that cannot be parsed and the id of None itself end alike: the entry is skipped with a
    // warning, and no print without a type enters the result.
    const Type type = ParseEnum<Type>(entry.itemId, kIgnoreCase).value_or(Type::None);
    if (type == Type::None) return WarnSkipped(entry);
    prints.push_back({type, entry.amount});
}

DataRewardResult BuildResult(const TutorialRewardEntries& entries) {
    DataRewardResult result;
    for (const TutorialRewardEntryDto& entry : entries) {
        // Checked before the kind, so that a negative entry cannot lower a sum: coin entries of
        // 50, -20 and 30 give 80.
        if (entry.amount < 1) {
            WarnSkipped(entry);
            continue;
        }
        const auto kind = ParseEnum<RewardType>(entry.type, kIgnoreCase);
        // Coin entries add up to one number, which stops at its limit instead of wrapping. Prints
        // are not merged: two entries for the same turret stay two items.
        if (kind == RewardType::Coin) result.coinReward = SaturatingAdd(result.coinReward, entry.amount);
        if (kind == RewardType::Blueprint) AppendPrints<TurretType>(entry, result.blueprintItems);
        if (kind == RewardType::Greenprint) AppendPrints<AbilityType>(entry, result.greenBlueprintItems);
    }
    return result;
}

// Pays exactly the result it is handed and returns it, so the caller can show what was granted
// without building it again.
DataRewardResult Grant(DataRewardResult result, SinkSourceReason reason) {
    if (result.coinReward > 0) Hub().AddCurrency(result.coinReward, CurrencyType::Coin, false, reason);
    for (const BlueprintItem& print : result.blueprintItems)
        TurretRewards::AddPrint(print);
    for (const GreenBlueprintItem& print : result.greenBlueprintItems)
        AbilityRewards::AddPrint(print);
    return result;
}

} // namespace

TutorialRewardGrantService::TutorialRewardGrantService(std::shared_ptr<TutorialRewardConfig> tutorialRewardConfig)
    : _tutorialRewardConfig(std::move(tutorialRewardConfig)) {
    // Tests the member, because the parameter has already been moved from.
    if (!_tutorialRewardConfig) throw std::invalid_argument("tutorialRewardConfig");
}

DataRewardResult TutorialRewardGrantService::PreviewCompletion() const {
    return BuildResult(_tutorialRewardConfig->Completion());
}

DataRewardResult TutorialRewardGrantService::PreviewChest() const {
    return BuildResult(_tutorialRewardConfig->Chest());
}

DataRewardResult TutorialRewardGrantService::GrantCompletion() {
    return Grant(PreviewCompletion(), SinkSourceReason::InGameReward);
}

DataRewardResult TutorialRewardGrantService::GrantChest() {
    return Grant(PreviewChest(), SinkSourceReason::ChestReward);
}

IRewardGrantService& TutorialRewardService() {
    return AppServiceLocator::Require<IRewardGrantService>();
}

} // namespace economy
