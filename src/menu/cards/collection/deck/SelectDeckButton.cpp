/*
 * Repaints a deck slot's button for its state and rebinds its click on each update. The handler
 * captures the lock flag and index passed to that update, so a click leads either to
 * DeckManager::SelectDeck or to the unlock popup. A changed state therefore takes effect only
 * through another UpdateView.
 */
#include "menu/cards/collection/deck/SelectDeckButton.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/popups/DeckSlotUnlockPopup.h"

namespace menu {

REGISTER_COMPONENT(SelectDeckButton)

namespace {

void HandleDeckSelection(int index) {
    app::PlaySfx(EClipType::StandardBtn);
    CollectionTabUI::Instance()->DeckManager()->SelectDeck(index);
}

void OnLockButtonClicked() {
    app::PlaySfx(EClipType::PopupShow);
    app::NavigationManager::Instance()
        ->ShowPopup<DeckSlotUnlockPopup>(app::UIScreenName::DeckSlotUnlockPopUp)
        ->InitView();
}

} // namespace

void SelectDeckButton::UpdateView(SelectDeckButtonState state, int index) {
    const bool locked = state == SelectDeckButtonState::Locked;
    button->GetImage()->SetColor(state == SelectDeckButtonState::Selected ? selectedColor : normalColor);
    lockView->SetActive(locked);
    deckNumberText->SetActive(!locked);
    // Drops the handler of the previous update, which still holds the old index and lock flag.
    button->onClick.Clear();
    button->onClick.Subscribe(this, [locked, index] { locked ? OnLockButtonClicked() : HandleDeckSelection(index); });
}

} // namespace menu
