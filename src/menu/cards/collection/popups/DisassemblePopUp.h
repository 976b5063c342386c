#pragma once

#include "app/navigation/UIPopup.h"
#include "data/records/CardItems.h"
#include "engine/render/Sprite.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

class CardFace;

/// Shows what taking a card back to its first level returns, and does it once confirmed.
class DisassemblePopUp : public app::UIPopup {
public:
    void OnCreated() override;

protected:
    template <class Card>
    void Fill(CardPtr<Card> card);

private:
    void OnConfirmButtonClicked();

    Ref<CardFace> face;
    Ref<Text> descriptionText;
    Sprite rewardBackgroundImage;
    /// The card, its prints, coins and legendary tokens.
    std::vector<Ref<app::RewardView>> rewardViews;
    Ref<Button> closeButton;
    Ref<Button> confirmButton;
    FIELDS(face, descriptionText, rewardBackgroundImage, rewardViews, closeButton, confirmButton)

    std::function<bool()> disassemble;
};

} // namespace menu
