#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
} // namespace engine

namespace features {

/// What the popups of the season pass share: an animated card, and the buttons that close it.
class SeasonPassPopup : public app::UIPopup {
public:
    Ref<Transform> PopupAnimationTarget() const override { return popupCard; }
    void OnCreated() override;

protected:
    /// Does nothing unless this is the top popup: an answer may arrive after the player has left.
    void Close();
    /// For a popup that sells something of the running season.
    void CloseWithSeason();

    Ref<Transform> popupCard;
    std::vector<Ref<Button>> closeButtons;
    FIELDS(popupCard, closeButtons)
};

} // namespace features
