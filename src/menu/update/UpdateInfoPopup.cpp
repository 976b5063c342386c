#include "menu/update/UpdateInfoPopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(UpdateInfoPopup)

void UpdateInfoPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void UpdateInfoPopup::UpdateView(const std::string& titleKey, const std::string& infoKey) {
    titleText->SetKey(titleKey);
    popUpInfoText->SetKey(infoKey);
}

} // namespace menu
