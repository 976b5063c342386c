/*
 * Turns a reward slot into actual goods and reports what was given. Validate and GrantAsync share
 * FindGrantable, so a slot is refused for the same reasons in both, before anything is granted.
 * Chests go through the chest helper one at a time, other rewards through the reward system in
 * full, and either way the batch receives display items plus the catalog id.
 */
#include "features/seasonpass/service/SeasonPassRewardGranter.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/rewards/ChestResources.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "economy/chests/ChestRewardHelper.h"
#include "economy/rewards/RewardSystem.h"

namespace features {

namespace {

// Every refusal is an exception, so a returned entry has passed all checks. The reference points
// into the catalog.
const SeasonPassRewardDefinition& FindGrantable(const SeasonPassRewardSlot& slot,
                                                const SeasonPassRewardCatalogSO& catalog) {
    if (slot.amount < 1) throw std::logic_error("Season Pass reward slot is empty.");
    const SeasonPassRewardDefinition* entry = catalog.TryResolve(slot.rewardId);
    if (!entry) throw std::logic_error(fmt::format("Season Pass reward ID '{}' is not configured.", slot.rewardId));
    // Checked here because granting reads the current profile later.
    if (!FindHub() || !Hub().userProfile)
        throw std::logic_error("The player profile is not ready for reward granting.");

    if (entry->IsChest()) {
        if (AppData::Instance()->chestResources->Get(entry->chestType)) return *entry;
        throw std::logic_error(fmt::format("Chest data for '{}' is not configured.", entry->chestType));
    }
    // Only standard rewards remain after the chest branch, so another grant mode is an error
    // rather than being granted wrongly.
    if (entry->grantMode != SeasonPassRewardGrantMode::StandardReward) throw std::out_of_range("GrantMode");
    if (entry->rewardType == RewardType::None)
        throw std::logic_error(fmt::format("Season Pass reward '{}' has no reward type.", entry->id));
    // The shop resources are required only when the entry has no icon of its own.
    if (!entry->iconOverride && !AppData::Instance()->shopResources)
        throw std::logic_error("Shop reward resources are not ready for Season Pass presentation.");
    return *entry;
}

// The entry is taken by value, so it stays valid while the task is suspended.
Task<RewardItems> OpenChest(SeasonPassRewardDefinition entry) {
    const auto& progression = CurrentProfile().progressionData;
    // This chest exists only for the call and is marked ready and free before it is handed over.
    ActiveChest chest;
    chest.ChestType = entry.chestType;
    chest.isReady = true;
    chest.isFree = true;
    // Missing progression or a negative chapter falls back to chapter 0.
    chest.chapterIndex = progression ? std::max(progression->lastUnlockedChapter, 0) : 0;
    const auto contents = co_await economy::ChestRewardHelper::ReceiveChestReward(chest);
    if (!contents) throw std::logic_error(fmt::format("Chest reward '{}' returned no reward data.", entry.id));
    co_return economy::ChestRewardHelper::GetChestRewardData(*contents).rewards;
}

} // namespace

void SeasonPassRewardGranter::Validate(const SeasonPassRewardSlot& slot,
                                       const SeasonPassRewardCatalogSO& catalog) const {
    // Only the exceptions matter here; the entry found is dropped.
    FindGrantable(slot, catalog);
}

// NOLINTBEGIN(*-reference-coroutine-parameters): design tables last for the whole run.
Task<SeasonPassGrantBatch> SeasonPassRewardGranter::GrantAsync(SeasonPassRewardSlot slot,
                                                               const SeasonPassRewardCatalogSO& catalog) {
    // NOLINTEND(*-reference-coroutine-parameters)
    const SeasonPassRewardDefinition entry = FindGrantable(slot, catalog);
    SeasonPassGrantBatch batch;
    if (entry.IsChest()) {
        batch.AddRewardItems(co_await OpenChest(entry));
        // Records 1 whatever the slot's amount: a slot of 3 chests needs three calls, and the
        // caller learns from this record how much to take off. It is added after the opening, so a
        // chest that throws is never reported as granted.
        batch.AddConfiguredReward(entry.id, 1);
    } else {
        const Reward reward{entry.rewardType, slot.amount};
        // The whole amount is granted in one call with no wait after it, so the task cannot be
        // suspended between the grant and its report.
        batch.AddRewardItems(
            economy::RewardSystem::HandleReward(reward, false, SinkSourceReason::SeasonPass, entry.TypeLimit()));
        batch.AddConfiguredReward(entry.id, slot.amount);
    }
    co_return batch;
}

} // namespace features
