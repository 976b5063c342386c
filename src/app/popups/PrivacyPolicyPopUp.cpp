#include "app/popups/PrivacyPolicyPopUp.h"

#include "app/services/AppService.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"
#include "monetization/analytics/AnalyticManager.h"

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
    if (acceptButton) acceptButton->onClick.Subscribe(this, &PrivacyPolicyPopUp::Confirm);
    if (policyButton)
        policyButton->onClick.Subscribe(this, [] {
            if (App()) App()->OpenPrivacyPolicyUrl();
        });
    if (eulaButton)
        eulaButton->onClick.Subscribe(this, [] {
            if (App()) App()->OpenEulaUrl();
        });
}

bool PrivacyPolicyPopUp::Init(std::function<void()> confirmAction) {
    if (eulaButton) {
        const bool hasEula = App() && App()->HasEula();
        if (privacyText) privacyText->SetText(Localize(PrivacyPolicyText) + (hasEula ? EulaTextSuffix : ""));
        eulaButton->SetInteractable(hasEula);
        eulaButton->SetActive(
            hasEula); // It lies over the end of the text, where it would swallow the policy's touches.
    }
    onConfirm = std::move(confirmAction);
    if (!panel) {
        BetterDebug::LogWarning("[PrivacyPolicyPopUp] Panel reference is missing.");
        return false;
    }
    panel->SetActive(true);
    monetization::AnalyticManager::LogEvent("PrivacyPolicy_Shown");
    return true;
}

void PrivacyPolicyPopUp::Confirm() {
    if (App()) App()->SetAsConfirmPolicy();
    acceptButton->onClick.Unsubscribe(this);
    Owner()->Destroy();
    if (onConfirm) onConfirm();
}

} // namespace app
