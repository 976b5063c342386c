/*
 * Shows up to four cards under a message and runs the caller's action once the player confirms.
 * UpdateView has to come before Confirm, since it fills the popup and stores confirmAction; the
 * exit buttons leave without running it.
 */
#include "app/popups/TransferView.h"

#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace app {

REGISTER_COMPONENT(TransferView)

namespace {

// A missing card hides its view and leaves the old content in it untouched.
template <class View>
void ShowIfPresent(Ref<View> view, const std::optional<typename View::Data>& card) {
    view->SetActive(card.has_value());
    if (card) view->UpdateOnlyView(*card);
}

} // namespace

void TransferView::OnCreated() {
    for (const Ref<Button>& button : exitButtons)
        button->onClick.Subscribe(this, &TransferView::Close);
    confirmButton->onClick.Subscribe(this, &TransferView::Confirm);
}

void TransferView::UpdateView(std::string_view messageKey, const TransferTurretAndSkillData& cards,
                              std::function<void()> action) {
    descriptionMessage->SetText(Localize(messageKey));
    ShowIfPresent(lowerRankTurret, cards.LowerRankTurretData);
    ShowIfPresent(higherRankTurret, cards.HigherRankTurretData);
    ShowIfPresent(lowerRankSkill, cards.LowerRankSkillData);
    ShowIfPresent(higherRankSkill, cards.HigherRankSkillData);
    confirmAction = std::move(action);
}

void TransferView::Close() {
    PlaySfx(EClipType::BackBtn);
    CloseTopPopup();
}

void TransferView::Confirm() {
    NavigationManager::Instance()->CloseAllPopups();
    // Runs after the popups are closed, so that one opened by the action stays open. The local
    // copy keeps the function alive even if the action replaces confirmAction through UpdateView.
    if (const auto action = confirmAction) action();
}

} // namespace app
