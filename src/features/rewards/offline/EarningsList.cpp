/*
 * Turns a number of offline minutes into reward tiles and pays what those tiles hold. The amounts
 * come from the earning models, are written into the tiles, and are read back from them for the
 * payment, so that the player gets what is shown. Experience without a tile of its own takes a
 * separate path straight to the experience service.
 */
#include "features/rewards/offline/EarningsList.h"

#include "app/rewards/RewardView.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/progression/PlayerXpService.h"
#include "data/quests/QuestDataCollector.h"
#include "economy/rewards/OfflineEarningModel.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/logging/BetterDebug.h"

namespace features {
namespace {

// Limits the flying particles alone; the payment and the quest counter take the full amount.
constexpr int kMostParticles = 10;

struct Slot {
    economy::EOfflineEarningReward earning;
    RewardType shownAs;
};

// The order is that of the tiles in the row.
const std::vector<Slot> kAllSlots = {{economy::EOfflineEarningReward::Coin, RewardType::Coin},
                                     {economy::EOfflineEarningReward::Xp, RewardType::Xp},
                                     {economy::EOfflineEarningReward::Green, RewardType::Greenprint},
                                     {economy::EOfflineEarningReward::Blue, RewardType::Blueprint}};

void PayView(const app::RewardView& view, SinkSourceReason reason) {
    const Reward reward = view.GetReward();
    if (reward.Amount <= 0) return;
    const RewardItems granted = economy::RewardSystem::HandleReward(reward, false, reason);
    const auto particles = battle::UIParticleCollectableManager::Instance();
    const int count = std::min(reward.Amount, kMostParticles);
    if (reward.rewardType == RewardType::Coin) {
        QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::OfflineCoin, reward.Amount, true);
        particles->SpawnParticle(view.Root()->Position(), UIParticleType::Coin, static_cast<float>(count));
    } else if (!granted.empty()) {
        particles->SpawnRewardParticle(view.Root()->Position(), granted.front(), count);
    }
}

void GrantHiddenXp(int totalMinutes, const std::string& source) {
    const int xp = economy::OfflineEarningModel(economy::EOfflineEarningReward::Xp).GetTotalEarnedAmount(totalMinutes);
    if (xp < 1) return;
    BetterDebug::Log("[QA_XP] OfflineEarning hidden XP grant source={}, minutes={}, xp={}", source, totalMinutes, xp);
    PlayerXpService::GrantXp(xp, source);
}

} // namespace

REGISTER_COMPONENT(EarningsList)

void EarningsList::SyncRewardsAmount(int totalMinutes) {
    size_t next = 0;
    for (const Slot& slot : kAllSlots) {
        // The skipped slot must not use up a tile: with three tiles, coins go to 0, greenprints to
        // 1 and blueprints to 2. Fewer than three would make at() throw.
        if (slot.shownAs == RewardType::Xp && rewards.size() < kAllSlots.size()) continue;
        const int amount = economy::OfflineEarningModel(slot.earning).GetTotalEarnedAmount(totalMinutes);
        rewards.at(next++)->UpdateView(Reward{.rewardType = slot.shownAs, .Amount = std::max(amount, 0)});
    }
}

void EarningsList::Pay(int totalMinutes, SinkSourceReason reason, const std::string& hiddenXpSource) {
    // Has to come first, because PayView takes its amounts from the tiles, which may still show an
    // earlier number of minutes.
    SyncRewardsAmount(totalMinutes);
    for (const Ref<app::RewardView>& view : rewards)
        PayView(*view, reason);
    // The same test as in SyncRewardsAmount, so that experience is paid either through its tile or
    // here, and not twice.
    if (rewards.size() < kAllSlots.size()) GrantHiddenXp(totalMinutes, hiddenXpSource);
}

} // namespace features
