#include "app/popups/AdConfirmPopUp.h"

#include "engine/Application.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace app {

REGISTER_COMPONENT(AdConfirmPopUp)

void AdConfirmPopUp::OnCreated() {
    confirmButton->onClick.Subscribe(this, &AdConfirmPopUp::OnConfirm);
    if (screen) screen->SetActive(false);
}

bool AdConfirmPopUp::Init(std::function<void()> onContinue) {
    if (!screen) {
        BetterDebug::LogWarning("[ATT] AdConfirmPopUp screen reference is missing.");
        return false;
    }
    _callback = std::move(onContinue);
    _hasContinued = false;
    screen->SetActive(true);
    return true;
}

void AdConfirmPopUp::OnTrackingAuthorizationRequestSent() {
    BetterDebug::Log("[ATT] sentTrackingAuthorizationRequest received.");
    ContinueStartup("sent_tracking_authorization_request");
}

void AdConfirmPopUp::ContinueStartup(const std::string& reason) {
    if (std::exchange(_hasContinued, true)) {
        BetterDebug::Log("[ATT] ContinueStartup ignored because it already ran. reason=" + reason);
        return;
    }
    BetterDebug::Log("[ATT] ContinueStartup. reason=" + reason);
    Device().preferences->SetInt("AcceptedAd", 1);
    Device().preferences->Flush();
    if (const auto action = std::exchange(_callback, {})) action();
    if (screen) screen->SetActive(false);
}

} // namespace app
