/*
 * Fills a hint with texts and an action, which Act runs after closing the popup; the exit buttons
 * close it without the action.
 */
#include "app/dialogs/HintUI.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(HintUI)

void HintUI::OnCreated() {
    actionButton->onClick.Subscribe(this, &HintUI::Act);
    for (const Ref<Button>& button : exitButtons)
        button->onClick.Subscribe(this, CloseTopPopup);
}

void HintUI::UpdateView(std::string_view descriptionKey, std::string_view buttonKey, std::function<void()> action) {
    descriptionText->SetText(Localize(descriptionKey));
    actionButton->Label()->SetText(Localize(buttonKey));
    _onClickAction = std::move(action);
}

void HintUI::Act() {
    CloseTopPopup();
    // A copy is called, so the action may itself call UpdateView and replace the stored one.
    if (const auto action = _onClickAction) action();
}

} // namespace app
