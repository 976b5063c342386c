#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "menu/announcements/BaseAnnouncementView.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace app {
class VideoManager;
} // namespace app

namespace menu {

/// Presents a feature of the battle with its demonstration.
class FeatureAnnouncementView : public BaseAnnouncementView {
private:
    void Fill(const std::optional<RewardItemDTO>& reward) override;
    void Present() override;

    Ref<Text> announceTitle, announceDescription, descriptionText;
    Ref<Image> featureImage;
    Ref<app::VideoManager> videoManager;
    FIELDS(announceTitle, announceDescription, descriptionText, featureImage, videoManager)
};

} // namespace menu
