#include "menu/cards/collection/deck/DeckEditPanel.h"

#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckEditing.h"
#include "menu/frame/pager/MainMenuUIMenu.h"

namespace menu {

REGISTER_COMPONENT(DeckEditPanel)

namespace {
constexpr float kOpenSeconds = 0.3f;
}

void DeckEditPanel::InitView() {
    editDeckButton->onClick.Subscribe(this, &DeckEditPanel::ToggleEditPanel);
    deleteDeckButton->onClick.Subscribe(this, &DeckEditPanel::AskToDeleteCards);
    copyDeckButton->onClick.Subscribe(this, &DeckEditPanel::CopyCurrentDeckToClipboard);
    pasteDeckButton->onClick.Subscribe(this, &DeckEditPanel::PasteDeckFromClipboard);
    for (const Ref<Button>& button : {deleteDeckButton, copyDeckButton, pasteDeckButton, editDeckPanelCloseButton})
        button->onClick.Subscribe(this, [this] { ActiveEditDeckPanel(false); });
}

void DeckEditPanel::OnDisabled() {
    if (editDeckPanel && editDeckPanel->IsActiveSelf()) ActiveEditDeckPanel(false);
}

void DeckEditPanel::ToggleEditPanel() {
    const bool open = !editDeckPanel->IsActiveSelf();
    ActiveEditDeckPanel(open);
    if (!open) return;
    UpdateEditButtonsView();
    TweenUtils::DOScaleFrom(editDeckPanel->GetTransform(), Vec3(1), kOpenSeconds, 0.0f, {.ease = Ease::OutBack});
}

void DeckEditPanel::ActiveEditDeckPanel(bool active) {
    if (const auto pager = MainMenuUIMenu::Instance()) pager->SetScroll(!active);
    if (const auto page = CollectionTabUI::Instance()) page->SetScroll(!active);
    editDeckPanel->SetActive(active);
    editDeckPanelCloseButton->SetActive(active);
}

void DeckEditPanel::UpdateEditButtonsView() {
    const bool hasCards = !DeckEditing::IsCurrentDeckEmpty();
    deleteDeckButton->SetInteractable(hasCards);
    copyDeckButton->SetInteractable(hasCards);
    pasteDeckButton->SetInteractable(_copiedDeck.has_value());
    copiedDeckNumberText->SetActive(_copiedDeck.has_value());
    if (!_copiedDeck) return;
    copiedDeckNumberText->SetText(fmt::format("{} : {}", Localize("_TITLE_DECK"), _copiedDeck->index + 1));
}

void DeckEditPanel::AskToDeleteCards() {
    const auto deleteCards = WhileAlive(this, [this] { DeleteCardsFromDeck(); });
    app::AppUI::Instance()->ShowConfirmationPanel("_EDIT_DECK_DELETE_QUESTION", deleteCards);
}

void DeckEditPanel::DeleteCardsFromDeck() {
    DeckEditing::EmptyCurrentDeck();
    app::ShowToast(Localize("_EDIT_DECK_DELETED"));
    CollectionTabUI::RefreshIfPresent();
}

void DeckEditPanel::CopyCurrentDeckToClipboard() {
    _copiedDeck = CopiedDeck{DeckEditing::CloneDeck(CurrentDeck()), CurrentProfile().selectedDeckIndex};
    ShowSuccessToast("_EDIT_DECK_COPIED");
}

void DeckEditPanel::PasteDeckFromClipboard() {
    if (!_copiedDeck) return;
    DeckEditing::ApplyDeckToCurrentDeck(_copiedDeck->cards);
    CollectionTabUI::RefreshIfPresent();
    ShowSuccessToast("_EDIT_DECK_PASTED");
}

} // namespace menu
