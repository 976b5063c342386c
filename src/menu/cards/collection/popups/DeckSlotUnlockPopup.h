#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// Sells the next deck slot: the second for gems, and later ones in the store or, once, for more gems.
class DeckSlotUnlockPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::DeckSlotUnlockPopUp; }
    void OnCreated() override;
    void InitView();

private:
    void ShowStorePrice();
    void OnGemButtonClicked();
    void OnPurchaseButtonClicked();

    Ref<Button> closeButton;
    Ref<Button> gemButton;
    Ref<Button> iapButton;
    Ref<Text> gemButtonText;
    Ref<Text> iapButtonText;
    std::string _unlockSlotSku = "deck_slot_1";
    FIELDS(closeButton, gemButton, iapButton, gemButtonText, iapButtonText, _unlockSlotSku)

    /// False once a way to pay is chosen, so that a second tap buys nothing.
    bool isOpen = false;
};

} // namespace menu
