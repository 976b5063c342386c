#include "menu/entry/HintView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace menu {

REGISTER_COMPONENT(HintView)

void HintView::OnCreated() {
    for (const Ref<Button>& button : backButtons)
        button->onClick.Subscribe(this, [this] { AnswerAndClose(onClose); });
    goButton->onClick.Subscribe(this, [this] { AnswerAndClose(onConfirm); });
}

void HintView::InitPanel(Action confirmAction, Action closeAction, Action toggleAction) {
    onConfirm = std::move(confirmAction);
    onClose = std::move(closeAction);
    _onToggle = std::move(toggleAction);
    toggle->SetIsOn(false);
    const bool canMerge = CurrentProfile().isMergeButtonActive;
    adviceText->SetText(Localize(canMerge ? "_LOSS_HINT_TEXT" : "_LOSS_HINT_TEXT_UPGRADE"));
    isAnswered = false;
}

void HintView::Answer(const Action& action) {
    if (std::exchange(isAnswered, true)) return;
    if (toggle->IsOn() && _onToggle) _onToggle();
    if (action) action();
}

void HintView::AnswerAndClose(const Action& action) {
    Answer(action);
    app::PlaySfx(EClipType::StandardBtn);
    app::CloseTopPopup();
}

} // namespace menu
