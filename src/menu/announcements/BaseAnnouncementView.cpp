#include "menu/announcements/BaseAnnouncementView.h"

#include "app/media/VideoManager.h"
#include "data/rewards/RewardItemDTO.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace menu {

void BaseAnnouncementView::Show(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward,
                                std::function<void()> onFinish) {
    SetActive(false);
    itemData = record;
    OnComplete = std::move(onFinish);
    Fill(reward);
    SetActive(true);
}

void BaseAnnouncementView::Hide() {
    SetActive(false);
    if (const auto finish = std::exchange(OnComplete, {})) finish();
}

void BaseAnnouncementView::PlayVideo(Ref<app::VideoManager> videoManager) const {
    videoManager->SetActive(itemData.ContainVideo());
    if (itemData.ContainVideo()) videoManager->PlayVideo(itemData.videoType);
}

} // namespace menu
