#pragma once

#include "data/rewards/DataRewardResult.h"
#include "data/rewards/RewardItemDTO.h"
#include "features/rewards/login/RewardState.h"

namespace app {
class ChestIconView;
}

namespace engine {
class Button;
class Text;
} // namespace engine

namespace features {

class RewardTab;

/// A chest with fixed contents on a tab's track. A tap on a ready one claims all that are ready; a tap on any other
/// shows what it holds.
class RewardChestButton : public Component {
public:
    /// Once for each tap that claimed anything.
    static inline Event<> OnChestOpened;

    /// The goal is a number of medals, or a day of the login chest cycle.
    void Init(Ref<RewardTab> tab, int chestGoal, DataRewardResult contents);
    void CheckState();
    RewardState GetCurrentState() const { return currentState; }
    int BatchSortOrder() const { return goal; }
    virtual bool CanClaimInBatch() const { return ReadState() == RewardState::UnClaimed; }
    /// Grants the contents and gives their display items; nothing when it cannot be claimed. The caller saves.
    RewardItems ClaimForBatch();

protected:
    int Goal() const { return goal; }
    virtual RewardState ReadState() const = 0;
    virtual int ShownGoal() const { return goal; }
    virtual std::string AnalyticsType() const = 0;
    virtual void MarkClaimedForBatch() = 0;
    virtual bool ReportsCompletion() const { return true; }

private:
    void OnTapped();
    void ShowTooltip() const;

    Ref<Button> btn;
    Ref<Text> GoalText;
    Ref<app::ChestIconView> chestIconView;
    Ref<SceneObject> glow;
    FIELDS(btn, GoalText, chestIconView, glow)

    Ref<RewardTab> ownerTab;
    int goal = 0;
    DataRewardResult rewards;
    RewardState currentState = RewardState::Lock;
    bool _chestCompletionEventFired = false;
};

} // namespace features
