#pragma once

#include "features/rewards/tabs/RewardTab.h"

namespace engine {
class Text;
} // namespace engine

namespace features {

class DailyRewardButton;

/// The page of the login calendar, under the login chests.
class LoginRewardTab : public RewardTab {
public:
    void Build() override;
    void UpdateUI() override;
    bool IsChestRewardAvailable() const override;
    bool IsAnyQuestRewardAvailable() const override { return IsChestRewardAvailable(); }

private:
    void UpdateTimeText() override;

    Ref<Text> TotalLoginsText, InTabNextRewardText;
    /// The popup's own countdown; the tab's shows only while that one is hidden.
    Ref<Text> popupNextRewardText;
    Prefab dayTemplate;
    Ref<SceneObject> dayPlace, lastDayPlace;
    FIELDS(TotalLoginsText, InTabNextRewardText, popupNextRewardText, dayTemplate, dayPlace, lastDayPlace)

    std::vector<Ref<DailyRewardButton>> days;
};

} // namespace features
