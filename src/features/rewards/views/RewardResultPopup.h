#pragma once

#include "app/navigation/UIPopup.h"
#include "data/design/rewards/RecurringRewards.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/scene/Prefab.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace features {

/// Lists what a calendar day or some reward chests just gave, with the gem balance.
class RewardResultPopup : public app::UIPopup {
public:
    static Ref<RewardResultPopup> Open();

    app::UIScreenName Name() const override { return app::UIScreenName::DailyRewardResult; }
    void SetResultData(const std::vector<DailyRewardData>& rewards);
    void ShowRewards(const RewardItems& rewards);

    void OnCreated() override;
    void OnEnabled() override;

private:
    void ClearResults();

    Prefab rewardViewTemplate, RewardResultTemplate;
    Ref<SceneObject> ResultsParent;
    Ref<Text> gemCount;
    Ref<Button> closeButton;
    FIELDS(rewardViewTemplate, RewardResultTemplate, ResultsParent, gemCount, closeButton)
};

} // namespace features
