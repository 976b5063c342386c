#include "menu/shop/sections/AdsSectionView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(AdsSectionView)

void AdsSectionView::OnCreated() {
    openAdsSectionPopupButton->onClick.Subscribe(this, [] {
        app::PlaySfx(EClipType::StandardBtn);
        app::NavigationManager::Instance()->ShowPopup(app::UIScreenName::AdSectionPopup);
    });
}

} // namespace menu
