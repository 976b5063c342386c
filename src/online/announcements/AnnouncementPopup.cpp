/*
 * Shows an announcement in one of three views, picked by the record's item type, and lets the
 * close buttons close the top popup.
 */
#include "online/announcements/AnnouncementPopup.h"

#include "app/navigation/NavigationManager.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/ui/controls/Button.h"
#include "online/announcements/BaseAnnouncementView.h"
#include "online/announcements/IntroduceItemUIData.h"

namespace online {

REGISTER_COMPONENT(AnnouncementPopup)

void AnnouncementPopup::OnCreated() {
    for (const Ref<Button>& button : closeButtons)
        button->onClick.Subscribe(this, app::CloseTopPopup);
}

void AnnouncementPopup::ShowAnnounce(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward,
                                     std::function<void()> onFinish) {
    if (activeView) activeView->SetActive(false);
    // The informer view serves all types but LevelUp and Feature.
    activeView = informerView;
    if (record.itemType == IntroduceItemType::LevelUp) activeView = levelUpView;
    if (record.itemType == IntroduceItemType::Feature) activeView = featureView;
    // The view is captured by value, so the exit played is that of the view shown here, even if
    // `activeView` changes later.
    onExitAsync = [view = activeView] { return view->PlayExit(); };
    activeView->Show(record, reward, std::move(onFinish));
}

bool AnnouncementPopup::IsShowingAnnounce() const {
    // Before the first announcement there is no view, which counts as not showing.
    return activeView && activeView->IsActive();
}

void AnnouncementPopup::Hide() {
    if (activeView) activeView->Hide();
}

} // namespace online
