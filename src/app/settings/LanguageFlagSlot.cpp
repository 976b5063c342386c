#include "app/settings/LanguageFlagSlot.h"

#include "data/design/menus/MenuResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(LanguageFlagSlot)

void LanguageFlagSlot::Init(const LanguageIconData& language, bool interactable, bool selected,
                            std::function<void(const std::string&)> action) {
    localeId = language.localeId;
    Owner()->SetName("Flag_" + localeId);
    iconImage->SetSprite(language.icon);
    iconImage->SetPreserveAspect(true);
    nameText->SetText(language.displayName);
    button->SetMeaning(localeId);
    button->SetInteractable(interactable);
    button->onClick.Unsubscribe(this);
    if (interactable && action) button->onClick.Subscribe(this, [this, action] { action(localeId); });
    SetSelected(selected);
}

void LanguageFlagSlot::SetSelected(bool selected) {
    selectedIcon->SetActive(selected);
}

} // namespace app
