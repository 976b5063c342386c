#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "engine/render/Sprite.h"
#include "menu/announcements/BaseAnnouncementView.h"

namespace battle {
class ClassTypeView;
} // namespace battle

namespace engine {
class Image;
class Text;
} // namespace engine

namespace app {
class VideoManager;
} // namespace app

namespace menu {

class AnnounceRewardSection;

/// Presents a card, an enemy, a boss or, as a big picture, a chapter or the quests.
class InformerAnnouncementView : public BaseAnnouncementView {
public:
    /// Flies the big picture into the record's target.
    Task<> PlayExit() override;

private:
    void Fill(const std::optional<RewardItemDTO>& reward) override;
    void FillPicture();
    void Present() override;
    Task<> PlayUnlock();

    Ref<Transform> panel;
    Ref<Image> headerImage;
    Color headerColor, bossHeaderColor;
    Ref<Text> titleText, subTitleText, descriptionText;
    Ref<SceneObject> smallImageSection, bossImageSection;
    Ref<Transform> bigImageSection;
    Ref<Image> itemImageSmall, itemImageBig, bossIconImage, itemBackgroundImage;
    Ref<battle::ClassTypeView> classView;
    Ref<app::VideoManager> videoManager;
    Ref<AnnounceRewardSection> announceRewardSection;
    Sprite bossDefaultSprite, enemyDefaultSprite;
    Ref<SceneObject> lockParent;
    Ref<Image> lockBlackOverlay, lockImage;
    Sprite lockSprite, unlockSprite;
    FIELDS(panel, headerImage, headerColor, bossHeaderColor, titleText, subTitleText, descriptionText,
           smallImageSection, bossImageSection, bigImageSection, itemImageSmall, itemImageBig, bossIconImage,
           itemBackgroundImage, classView, videoManager, announceRewardSection, bossDefaultSprite, enemyDefaultSprite,
           lockParent, lockBlackOverlay, lockImage, lockSprite, unlockSprite)
};

} // namespace menu
