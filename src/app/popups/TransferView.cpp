#include "app/popups/TransferView.h"

#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(TransferView)

void TransferView::OnCreated() {
    for (const Ref<Button>& button : exitButtons)
        button->onClick.Subscribe(this, &TransferView::Close);
    confirmButton->onClick.Subscribe(this, &TransferView::Confirm);
}

void TransferView::UpdateView(std::string_view messageKey, const TransferTurretAndSkillData&,
                              std::function<void()> action) {
    descriptionMessage->SetText(Localize(messageKey));
    // TODO(menu/cards): show the lower- and higher-rank card views of each pair that is present, beside the template's
    // arrow
    confirmAction = std::move(action);
}

void TransferView::Close() {
    PlaySfx(EClipType::BackBtn);
    CloseTopPopup();
}

void TransferView::Confirm() {
    NavigationManager::Instance()->CloseAllPopups();
    if (const auto action = confirmAction) action();
}

} // namespace app
