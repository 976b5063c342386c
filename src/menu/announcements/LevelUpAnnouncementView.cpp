#include "menu/announcements/LevelUpAnnouncementView.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace menu {

REGISTER_COMPONENT(LevelUpAnnouncementView)

void LevelUpAnnouncementView::Fill(const std::optional<RewardItemDTO>& reward) {
    levelNumberText->SetText(itemData.title);
    descriptionText->SetText(app::WithHashParams(Localize(itemData.description), {itemData.title}));
    if (reward) rewardView->UpdateView(*reward);
}

void LevelUpAnnouncementView::Present() {
    motionSequence.Stop();
    tapToCloseCanvasGroup->SetAlpha(0);
    motionSequence =
        TweenUtils::DOFade(tapToCloseCanvasGroup, 1, UIMotion::EnterDuration(),
                           {.ease = UIMotion::SoftEasing(), .delay = UIMotion::PromptDelay(), .useUnscaledTime = true});
}

} // namespace menu
