#pragma once

#include "data/design/rewards/RecurringRewards.h"
#include "engine/scene/Prefab.h"
#include "features/rewards/login/RewardState.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {
class BadgeView;
} // namespace menu

namespace app {
class RewardResult;
}

namespace features {

/// One day of the login calendar. A tap on today pays its rewards.
class DailyRewardButton : public Component {
public:
    static inline Event<const std::vector<DailyRewardData>&> OnRewardClaimed;

    /// Days count from 1.
    void Init(int day, DailyRewardConfig rewards);
    void CheckState();
    /// Pays only today's reward, and only once; answers whether it did.
    bool Claim();

private:
    RewardState ReadState() const;

    Ref<Button> btn;
    Ref<Text> DayText;
    Prefab rewardTemplate;
    Ref<SceneObject> rewardPlace, glow, claimed;
    Ref<menu::BadgeView> notif;
    FIELDS(btn, DayText, rewardTemplate, rewardPlace, glow, claimed, notif)

    int DayIndex = 0;
    DailyRewardConfig config;
    std::vector<Ref<app::RewardResult>> RewardInfos;
};

} // namespace features
