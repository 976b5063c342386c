#include "app/popups/PrivacyPolicyPopUp.h"

#include "analytics/AnalyticManager.h"
#include "app/services/AppService.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"

namespace app {
namespace {

constexpr const char* PrivacyPolicyText = "_PRIVACY_POLICY_TEXT";
constexpr const char* EulaTextSuffix = "  |  EULA";

Service<IAppService> App() {
    return AppServiceLocator::Get<IAppService>();
}

} // namespace

REGISTER_COMPONENT(PrivacyPolicyPopUp)

void PrivacyPolicyPopUp::OnBound() {
    if (_acceptButton) _acceptButton->onClick.Subscribe(this, &PrivacyPolicyPopUp::Confirm);
    if (_policyButton)
        _policyButton->onClick.Subscribe(this, [] {
            if (App()) App()->OpenPrivacyPolicyUrl();
        });
    if (_eulaButton)
        _eulaButton->onClick.Subscribe(this, [] {
            if (App()) App()->OpenEulaUrl();
        });
}

bool PrivacyPolicyPopUp::Init(std::function<void()> confirmAction) {
    if (_eulaButton) {
        const bool hasEula = App() && App()->HasEula();
        if (privacyText) privacyText->SetText(Localize(PrivacyPolicyText) + (hasEula ? EulaTextSuffix : ""));
        _eulaButton->SetInteractable(hasEula);
        // It lies over the end of the text, where it would swallow the policy's touches.
        _eulaButton->SetActive(hasEula);
    }
    _onConfirm = std::move(confirmAction);
    if (!panel) {
        BetterDebug::LogWarning("[PrivacyPolicyPopUp] Panel reference is missing.");
        return false;
    }
    panel->SetActive(true);
    analytics::AnalyticManager::LogEvent("PrivacyPolicy_Shown");
    return true;
}

void PrivacyPolicyPopUp::Confirm() {
    if (App()) App()->SetAsConfirmPolicy();
    _acceptButton->onClick.Unsubscribe(this);
    Owner()->Destroy();
    if (_onConfirm) _onConfirm();
}

} // namespace app
