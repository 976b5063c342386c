#include "monetization/ads/AdsSectionPopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/controls/Button.h"

namespace monetization {

REGISTER_COMPONENT(AdsSectionPopup)

void AdsSectionPopup::OnCreated() {
    if (closeButton) closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

} // namespace monetization
