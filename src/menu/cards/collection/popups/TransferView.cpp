#include "menu/cards/collection/popups/TransferView.h"

#include "app/navigation/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(TransferView)

namespace {

template <class View>
void ShowPair(Ref<View> lowerView, Ref<View> higherView, const std::optional<typename View::Data>& lower,
              const std::optional<typename View::Data>& higher) {
    lowerView->SetActive(lower && higher);
    higherView->SetActive(lower && higher);
    if (!lower || !higher) return;
    lowerView->UpdateOnlyView(*lower);
    higherView->UpdateOnlyView(*higher);
}

} // namespace

void TransferView::OnCreated() {
    for (const Ref<Button>& button : exitButtons)
        button->onClick.Subscribe(this, &TransferView::Close);
    confirmButton->onClick.Subscribe(this, &TransferView::Confirm);
}

void TransferView::Open(const TransferTurretAndSkillData& cards, std::function<bool()> transfer) {
    const auto popup = app::NavigationManager::Instance()->ShowPopup<TransferView>(app::UIScreenName::TransferPopup);
    popup->UpdateView("_MSG_TRANSFER_RESOURCES", cards, std::move(transfer));
}

void TransferView::UpdateView(std::string_view messageKey, const TransferTurretAndSkillData& cards,
                              std::function<bool()> action) {
    descriptionMessage->SetText(app::Localize(messageKey));
    ShowPair(lowerRankTurretCard, higherRankTurretCard, cards.LowerRankTurretData, cards.HigherRankTurretData);
    ShowPair(lowerRankAbilityCard, higherRankAbilityCard, cards.LowerRankSkillData, cards.HigherRankSkillData);
    _confirmAction = std::move(action);
}

void TransferView::Close() {
    app::PlaySfx(EClipType::BackBtn);
    app::CloseTopPopup();
}

void TransferView::Confirm() {
    app::NavigationManager::Instance()->CloseAllPopups();
    if (_confirmAction && _confirmAction()) app::PlaySfx(EClipType::UpgradeCardUI);
    CollectionTabUI::RefreshIfPresent();
}

} // namespace menu
