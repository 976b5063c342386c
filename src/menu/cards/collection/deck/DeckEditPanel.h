#pragma once

#include "data/cards/CardList.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// The small menu that empties, copies and pastes the current deck. While it is open, nothing scrolls.
class DeckEditPanel : public Component {
public:
    void InitView();
    void OnDisabled() override;

private:
    void ToggleEditPanel();
    void ActiveEditDeckPanel(bool active);
    void UpdateEditButtonsView();
    void AskToDeleteCards();
    void DeleteCardsFromDeck();
    void CopyCurrentDeckToClipboard();
    void PasteDeckFromClipboard();

    Ref<SceneObject> editDeckPanel;
    /// The backdrop.
    Ref<Button> editDeckPanelCloseButton;
    Ref<Button> editDeckButton;
    Ref<Button> copyDeckButton;
    Ref<Button> pasteDeckButton;
    Ref<Button> deleteDeckButton;
    Ref<Text> copiedDeckNumberText;
    FIELDS(editDeckPanel, editDeckPanelCloseButton, editDeckButton, copyDeckButton, pasteDeckButton, deleteDeckButton,
           copiedDeckNumberText)

    struct CopiedDeck {
        PlayerDeckItem cards;
        int index = 0;
    };
    std::optional<CopiedDeck> _copiedDeck;
};

} // namespace menu
