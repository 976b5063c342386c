#pragma once

#include "engine/tween/Tween.h"
#include "features/rewards/quests/QuestState.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace app {
class RewardResult;
}

namespace features {

/// The row of one daily or weekly quest: its progress, its reward, and a button to claim it or to go and do it.
class QuestView : public Component {
public:
    static inline Event<> OnQuestRewardClaimed;

    void Init(const QuestConfig& quest);
    void CheckState();
    void UpdateView();
    /// Claims all that the quest has reached, if anything.
    void Claim();
    QuestState GetCurrentState() const { return currentState; }

protected:
    virtual QuestState ReadState() const { return StateOf(config); }
    virtual int ShownTarget() const { return config.GetTarget(); }
    virtual std::string Description() const { return config.GetDescription(0); }
    /// How many rewards wait: a lifetime quest may have passed several levels.
    virtual int RewardsReached() const { return 1; }
    virtual void RecordClaim();
    virtual void LogQuestCompleted();
    virtual void OnClaimed() {}

private:
    void SetState(QuestState state);
    void AnimateProgress(float targetValue);
    void GrantRewards(int count);
    int AmountOf(int rewards) const;
    void GrantMedals(DataCollectionPeriod period);
    void GrantCurrency(int amount);
    void LogQuestClaimed() const;
    void Navigate() const;

    Ref<Slider> slider;
    Ref<Text> ProgressionTxt, DescriptionTxt;
    Ref<Button> ClaimBtn, NavigateBtn;
    Ref<SceneObject> claimedMark;
    Ref<app::RewardResult> reward;
    FIELDS(slider, ProgressionTxt, DescriptionTxt, ClaimBtn, NavigateBtn, claimedMark, reward)

    QuestConfig config;
    QuestState currentState = QuestState::NotReached;
    bool _completionEventFired = false;
    Tween progressTween;
};

} // namespace features
