#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Tween.h"
#include "menu/announcements/BaseAnnouncementView.h"

namespace engine {
class CanvasGroup;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

/// Presents the player's new level and its reward. Whoever pays that reward marks the record as seen.
class LevelUpAnnouncementView : public BaseAnnouncementView {
private:
    void Fill(const std::optional<RewardItemDTO>& reward) override;
    void Present() override;

    Ref<Text> levelNumberText, descriptionText;
    Ref<CanvasGroup> tapToCloseCanvasGroup;
    Ref<app::RewardView> rewardView;
    FIELDS(levelNumberText, descriptionText, tapToCloseCanvasGroup, rewardView)

    Tween motionSequence;
};

} // namespace menu
