#include "menu/profile/ProfilePlayerInfoCard.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/PlayerName.h"
#include "data/CurrentSave.h"
#include "data/enums/FeatureType.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"

namespace menu {

REGISTER_COMPONENT(ProfilePlayerInfoCard)

void ProfilePlayerInfoCard::OnCreated() {
    const auto navigation = app::NavigationManager::Instance();
    changeNameButton->onClick.Subscribe(this, [navigation] {
        app::PlaySfx(EClipType::StandardBtn);
        navigation->ShowPopup(app::UIScreenName::ChangeNamePopup, {}, app::PopupMode::Stack);
    });
    // The rename popup lies over the profile, which is not shown anew when that closes.
    navigation->onPopupChanged.Subscribe(this, &ProfilePlayerInfoCard::UpdateView);
}

void ProfilePlayerInfoCard::UpdateView() {
    playerNameText->SetText(app::PlayerDisplayName());
    playerCunrrentLevelText->SetText(NumberUtils::FormatAmount(CurrentProgression().playerLevel.currentLevel));
    subscriptionButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::Subscription));
}

} // namespace menu
