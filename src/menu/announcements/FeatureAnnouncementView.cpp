#include "menu/announcements/FeatureAnnouncementView.h"

#include "app/media/VideoManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/logging/BetterDebug.h"

namespace menu {

REGISTER_COMPONENT(FeatureAnnouncementView)

void FeatureAnnouncementView::Fill(const std::optional<RewardItemDTO>&) {
    itemData.MarkPassed();
    BetterDebug::Log("[localize] Announcement " + itemData.title);
    announceTitle->SetKey(itemData.title);
    announceDescription->SetKey(itemData.description);
    descriptionText->SetKey(itemData.subTitleText);
    featureImage->SetSprite(itemData.itemSprite);
}

void FeatureAnnouncementView::Present() {
    Hub().SaveProfile();
    PlayVideo(videoManager);
}

} // namespace menu
