#include "menu/shell/profile/PlayerProfilePopup.h"

#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/CurrentSave.h"
#include "data/enums/FeatureType.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/shell/profile/ChangeNamePopup.h"
#include "menu/shell/profile/ProfileStatTile.h"

namespace menu {
namespace {

void FillTiles(const std::vector<Ref<ProfileStatTile>>& views, const std::vector<ProfileTileDto>& tiles) {
    for (size_t i = 0; i < std::min(views.size(), tiles.size()); ++i)
        views[i]->UpdateView(tiles[i]);
}

} // namespace

REGISTER_COMPONENT(PlayerProfilePopup)

void PlayerProfilePopup::OnCreated() {
    const auto navigation = app::NavigationManager::Instance();
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    changeNameButton->onClick.Subscribe(this, [navigation] {
        app::PlaySfx(app::EClipType::StandardBtn);
        navigation->ShowPopup(app::UIScreenName::ChangeNamePopup, {}, app::PopupMode::Stack);
    });
    // The rename popup lies over this one, which is not shown anew when that closes.
    navigation->onPopupChanged.Subscribe(this, &PlayerProfilePopup::ShowPlayerInfo);
}

void PlayerProfilePopup::Show(ScreenDataPtr) {
    ShowPlayerInfo();
    FillTiles(progressTiles, ProgressTiles());
    FillTiles(campaignTiles, CampaignTiles());
}

void PlayerProfilePopup::ShowPlayerInfo() {
    playerNameText->SetText(CurrentProfile().username);
    playerCurrentLevelText->SetText(NumberUtils::FormatAmount(CurrentProgression().playerLevel.currentLevel));
    subscriptionButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::Subscription));
}

} // namespace menu
