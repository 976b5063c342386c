#include "features/rewards/views/RewardResultPopup.h"

#include "app/NavigationManager.h"
#include "app/rewards/RewardResult.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "data/CurrentSave.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/ui/UiSafeDestroy.h"

namespace features {

REGISTER_COMPONENT(RewardResultPopup)

Ref<RewardResultPopup> RewardResultPopup::Open() {
    return app::NavigationManager::Instance()->ShowPopup<RewardResultPopup>(app::UIScreenName::DailyRewardResult);
}

void RewardResultPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void RewardResultPopup::OnEnabled() {
    app::PlaySfx(EClipType::Claim);
}

void RewardResultPopup::ClearResults() {
    for (const Ref<SceneObject>& result : ResultsParent->Children())
        UiSafeDestroy::DestroySceneObject(result);
}

void RewardResultPopup::SetResultData(const std::vector<DailyRewardData>& rewards) {
    ClearResults();
    for (const DailyRewardData& reward : rewards)
        RewardResultTemplate.Instantiate<app::RewardResult>(ResultsParent)->Init(reward.Type, reward.Amount);
    gemCount->SetText(NumberUtils::FormatAmount(static_cast<double>(Hub().GetCurrencyBalance(CurrencyType::Gem))));
}

void RewardResultPopup::ShowRewards(const RewardItems& rewards) {
    ClearResults();
    for (const RewardItemDTO& item : rewards)
        rewardViewTemplate.Instantiate<app::RewardView>(ResultsParent)->UpdateView(item);
    gemCount->SetText(std::to_string(Hub().GetCurrencyBalance(CurrencyType::Gem)));
}

} // namespace features
