#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace app {
class VideoManager;
} // namespace app

namespace menu {

/// One way to present an announcement. A view is active from its `Show` to its `Hide`.
class BaseAnnouncementView : public Component {
public:
    void Show(const IntroduceItemUIData& record, const std::optional<RewardItemDTO>& reward,
              std::function<void()> onFinish);
    /// Also runs the finish action.
    void Hide();
    /// The popup awaits it before it closes.
    virtual Task<> PlayExit() { co_return; }

protected:
    virtual void Fill(const std::optional<RewardItemDTO>& reward) = 0;
    /// Due each time the view comes on screen, which for a queued popup is later than `Show`.
    virtual void Present() = 0;
    void PlayVideo(Ref<app::VideoManager> videoManager) const;

    IntroduceItemUIData itemData;

private:
    void OnEnabled() override { Present(); }

    std::function<void()> OnComplete;
};

} // namespace menu
