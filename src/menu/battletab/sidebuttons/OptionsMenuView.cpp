/*
 * Wires the two buttons of a drop-down when it is created: a tap plays a click, opens that
 * button's popup and then hides the drop-down.
 */
#include "menu/battletab/sidebuttons/OptionsMenuView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/CurrentSave.h"
#include "data/enums/FeatureType.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/controls/Button.h"
#include "menu/frame/InfoPanelController.h"
#include "menu/guide/GuidePopup.h"

namespace menu {

REGISTER_COMPONENT(OptionsMenuView)

void OptionsMenuView::OnCreated() {
    const auto bind = [this](Ref<Button> button, app::UIScreenName popup) {
        // The popup name is captured by value, as the handler outlives this call.
        button->onClick.Subscribe(this, [this, popup] {
            app::PlaySfx(EClipType::StandardBtn);
            app::NavigationManager::Instance()->ShowPopup(popup);
            optionsMenuView->Hide();
        });
    };
    // The lock is read once, at creation, and not looked at again by this class.
    guideButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::GuidePopup));
    bind(guideButton, app::UIScreenName::GuidePopup);
    bind(optionButton, app::UIScreenName::SettingPopup);
}

} // namespace menu
