#include "menu/profile/ChangeNamePopup.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/enums/CurrencyType.h"
#include "data/save/UserProfile.h"
#include "engine/core/Strings.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "menu/frame/bars/HeaderUI.h"

namespace menu {
namespace {

constexpr Color kRefusedColor = Color::Red();
constexpr Color kChangedColor = Color::Green();

/// The key of the message; empty when the rename may go ahead.
std::string_view WhyRefused(std::string_view name, bool isFree) {
    if (!isFree && Hub().GetCurrencyBalance(CurrencyType::Gem) < ChangeNamePopup::GemCost)
        return Messages::NotEnoughResources;
    if (EqualsIgnoreCase(name, Trim(CurrentProfile().username))) return "_MSG_USERNAME_IS_SAME";
    return AppData::IsValidUsername(name) ? "" : "_MSG_INVALID_USERNAME";
}

} // namespace

REGISTER_COMPONENT(ChangeNamePopup)

void ChangeNamePopup::OnCreated() {
    gemButton->onClick.Subscribe(this, &ChangeNamePopup::Rename);
    freeButton->onClick.Subscribe(this, &ChangeNamePopup::Rename);
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void ChangeNamePopup::Show(ScreenDataPtr) {
    gemButton->SetActive(CurrentProfile().hasUsedFreeChangeName);
    freeButton->SetActive(!CurrentProfile().hasUsedFreeChangeName);
    gemButtonText->SetText(NumberUtils::FormatAmount(GemCost));
    inputField->SetText("");
}

void ChangeNamePopup::Rename() {
    const std::string name(Trim(inputField->GetText()));
    const bool isFree = !CurrentProfile().hasUsedFreeChangeName;
    const std::string_view refusal = WhyRefused(name, isFree);
    if (!isFree || refusal.empty()) app::PlaySfx(EClipType::StandardBtn);
    if (!refusal.empty()) return app::ShowToast(Localize(refusal), kRefusedColor);

    if (!isFree) Hub().DecreaseCurrency(GemCost, CurrencyType::Gem, SinkSourceReason::ChangeUsername);
    CurrentProfile().hasUsedFreeChangeName = true;
    AppData::Instance()->ChangeUserName(name);
    HeaderUI::Find()->UpdateProfileHud();
    app::ShowToast(Localize("_MSG_USERNAME_CHANGED"), kChangedColor);
    app::CloseTopPopup();
}

} // namespace menu
