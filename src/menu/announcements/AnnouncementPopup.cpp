#include "menu/announcements/AnnouncementPopup.h"

#include "app/NavigationManager.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/ui/controls/Button.h"
#include "menu/announcements/BaseAnnouncementView.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace menu {

REGISTER_COMPONENT(AnnouncementPopup)

void AnnouncementPopup::OnCreated() {
    for (const Ref<Button>& button : closeButtons)
        button->onClick.Subscribe(this, app::CloseTopPopup);
}

void AnnouncementPopup::ShowAnnounce(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward,
                                     std::function<void()> onFinish) {
    ShowIn(ViewFor(record.itemType), record, reward, std::move(onFinish));
}

void AnnouncementPopup::ShowLand(const IntroduceItemUIData& record, std::function<void()> onFinish) {
    ShowIn(informerView, record, std::nullopt, std::move(onFinish));
}

void AnnouncementPopup::ShowLevelUp(const IntroduceItemUIData& record, const RewardItemDTO& reward) {
    ShowIn(levelUpView, record, reward, {});
}

Ref<BaseAnnouncementView> AnnouncementPopup::ViewFor(IntroduceItemType type) const {
    if (type == IntroduceItemType::LevelUp) return levelUpView;
    return type == IntroduceItemType::Feature ? featureView : informerView;
}

void AnnouncementPopup::ShowIn(Ref<BaseAnnouncementView> view, const IntroduceItemUIData& record,
                               const std::optional<RewardItemDTO>& reward, std::function<void()> onFinish) {
    if (activeView) activeView->Hide();
    activeView = view;
    onExitAsync = [view] { return view->PlayExit(); };
    activeView->Show(record, reward, std::move(onFinish));
}

bool AnnouncementPopup::IsShowingAnnounce() const {
    return activeView && activeView->IsActive();
}

void AnnouncementPopup::Hide() {
    if (activeView) activeView->Hide();
}

} // namespace menu
