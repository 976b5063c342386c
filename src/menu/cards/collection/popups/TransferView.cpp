/*
 * Asks whether a higher-ranked card should take over the level of a lower-ranked one, showing the
 * two side by side. Open shows the popup and hands it the cards with a callback; UpdateView writes
 * the question, fills the views that match the card kind and stores the callback. Confirm runs it,
 * while Close leaves without calling it.
 */
#include "menu/cards/collection/popups/TransferView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/CardFacts.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/views/CardDisplay.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(TransferView)

namespace {

/// Names the level that the higher card takes over, and that card.
template <class Data>
std::string FillQuestion(std::string_view messageKey, const Data& lower, const Data& higher) {
    const auto& card = *CardOf(higher);
    // A card without facts falls back to the name key of a default CardFacts, so the question is
    // still built.
    const std::string name = Localize(FindCardFacts(card).value_or(CardFacts()).nameKey);
    const std::string rank = AppData::Instance()->rarityResources->GetDisplayName(card.rarityType);
    // Stored levels start at 0 and shown ones at 1: a lower card stored at 4 is announced as level
    // 5.
    const std::string level = NumberUtils::FormatAmount(CardOf(lower)->level + 1);
    return app::WithHashParams(Localize(messageKey), {level, name, rank});
}

template <class View>
void ShowPair(Ref<View> lowerView, Ref<View> higherView, const std::optional<typename View::Data>& lower,
              const std::optional<typename View::Data>& higher) {
    // A pair is shown only when complete. For a transfer between abilities the tower views are
    // therefore switched off, and the other way round.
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
    // Callers are expected to fill in one pair; with both present, the ability question would
    // replace the tower one.
    if (cards.LowerRankTurretData && cards.HigherRankTurretData)
        descriptionMessage->SetText(FillQuestion(messageKey, *cards.LowerRankTurretData, *cards.HigherRankTurretData));
    if (cards.LowerRankSkillData && cards.HigherRankSkillData)
        descriptionMessage->SetText(FillQuestion(messageKey, *cards.LowerRankSkillData, *cards.HigherRankSkillData));
    ShowPair(lowerRankTurretCard, higherRankTurretCard, cards.LowerRankTurretData, cards.HigherRankTurretData);
    ShowPair(lowerRankAbilityCard, higherRankAbilityCard, cards.LowerRankSkillData, cards.HigherRankSkillData);
    // Replaces the callback of any earlier showing, so Confirm cannot act on the previous pair of
    // cards.
    _confirmAction = std::move(action);
}

void TransferView::Close() {
    app::PlaySfx(EClipType::BackBtn);
    app::CloseTopPopup();
}

void TransferView::Confirm() {
    app::NavigationManager::Instance()->CloseAllPopups();
    // The sound needs a callback that returns true; the deck is shown below whatever the result.
    if (_confirmAction && _confirmAction()) app::PlaySfx(EClipType::UpgradeCardUI);
    CollectionTabUI::ShowDeckIfPresent();
}

} // namespace menu
