#include "features/rewards/tabs/RewardTrack.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Slider.h"
#include "features/rewards/chests/RewardChestButton.h"
#include "features/rewards/tabs/RewardTab.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

#include <algorithm>

namespace features {
namespace {

/// Keeps the last chest inside the bar's end.
constexpr float kEndMargin = 0.05f;

} // namespace

REGISTER_COMPONENT(RewardTrack)

void RewardTrack::Build(Ref<RewardTab> tab, const std::vector<int>& goals,
                        const std::vector<DataRewardResult>& contents) {
    for (const int goal : goals)
        lastGoal = std::max(lastGoal, goal);
    for (size_t i = 0; i < std::min(goals.size(), contents.size()); ++i) {
        const auto chest = chestTemplate.Instantiate<RewardChestButton>(chestPlace);
        chest->Init(tab, goals[i], contents[i]);
        const Vec2 anchor(PlaceOf(goals[i]), 0.5f);
        RectTransform::Of(chest)->SetAnchors(anchor, anchor);
        ChestButtons.push_back(chest);
    }
    std::ranges::sort(ChestButtons, {}, [](const auto& chest) { return chest->BatchSortOrder(); });
}

float RewardTrack::PlaceOf(int value) const {
    return static_cast<float>(std::min(value, lastGoal)) / static_cast<float>(lastGoal) - kEndMargin;
}

void RewardTrack::ShowProgress(int reached) {
    progressTween.Stop();
    progressTween = TweenUtils::DOValue(ChestProgressionSilder, PlaceOf(reached), UIMotion::FillDuration(),
                                        {.ease = UIMotion::SoftEasing()});
}

void RewardTrack::RefreshChestStates() {
    for (const Ref<RewardChestButton>& chest : ChestButtons)
        chest->CheckState();
}

std::vector<Ref<RewardChestButton>> RewardTrack::ClaimableChests() const {
    std::vector<Ref<RewardChestButton>> claimable = ChestButtons;
    std::erase_if(claimable, [](const auto& chest) { return !chest->CanClaimInBatch(); });
    return claimable;
}

} // namespace features
