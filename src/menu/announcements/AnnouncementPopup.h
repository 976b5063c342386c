#pragma once

#include "app/navigation/UIPopup.h"
#include "data/rewards/RewardItemDTO.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class BaseAnnouncementView;

/// The one popup that presents every announcement. A record shown while it is open replaces the earlier one, whose
/// finish action then runs.
class AnnouncementPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::AnnouncementPopup; }
    void ShowAnnounce(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward = std::nullopt,
                      std::function<void()> onFinish = {});
    /// A chapter, or the quests, as a big picture.
    void ShowLand(const IntroduceItemUIData& record, std::function<void()> onFinish = {});
    void ShowLevelUp(const IntroduceItemUIData& record, const RewardItemDTO& reward);
    bool IsShowingAnnounce() const;
    void Hide() override;
    void OnCreated() override;

private:
    Ref<BaseAnnouncementView> ViewFor(IntroduceItemType type) const;
    void ShowIn(Ref<BaseAnnouncementView> view, const IntroduceItemUIData& record,
                const std::optional<RewardItemDTO>& reward, std::function<void()> onFinish);

    Ref<BaseAnnouncementView> informerView, featureView, levelUpView;
    std::vector<Ref<Button>> closeButtons;
    FIELDS(informerView, featureView, levelUpView, closeButtons)

    Ref<BaseAnnouncementView> activeView;
};

} // namespace menu
