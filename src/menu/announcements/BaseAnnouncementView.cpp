#include "menu/announcements/BaseAnnouncementView.h"

#include "app/media/VideoManager.h"
#include "app/time/TimeScaleHandler.h"
#include "battle/core/manager/GameManager.h"
#include "battle/core/manager/GameState.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/rewards/RewardItemDTO.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace menu {
namespace {

/// A battle stays paused while a card offer waits, unless it is in play.
bool MayResume() {
    if (!battle::GameManager::IsExist()) return true;
    const auto manager = battle::GameManager::Instance();
    return manager->GameState() == battle::GameState::Play || manager->RemainCardSuggestCount() < 1;
}

} // namespace

void BaseAnnouncementView::Show(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward,
                                std::function<void()> onFinish) {
    SetActive(false);
    itemData = record;
    OnComplete = std::move(onFinish);
    Fill(reward);
    SetActive(true);
}

void BaseAnnouncementView::Hide() {
    if (std::exchange(hasPaused, false) && MayResume()) app::TimeScaleHandler::Instance()->ApplyPreferredGameSpeed();
    SetActive(false);
    if (const auto finish = std::exchange(OnComplete, {})) finish();
}

void BaseAnnouncementView::SaveAndPause() {
    Hub().SaveProfile();
    app::TimeScaleHandler::Instance()->ApplyTemporaryGameSpeed(app::TimeScaleState::Paused);
    hasPaused = true;
}

void BaseAnnouncementView::PlayVideo(Ref<app::VideoManager> videoManager) const {
    videoManager->SetActive(itemData.ContainVideo());
    if (itemData.ContainVideo()) videoManager->PlayVideo(itemData.videoType);
}

} // namespace menu
