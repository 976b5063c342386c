#include "menu/cards/cardinfo/MultiStateButton.h"

#include "app/text/DynamicTexts.h"
#include "data/design/FindBy.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(MultiStateButton)

void MultiStateButton::UpdateView(ButtonState state, Action action) {
    SetButtonByData(GetButtonDataByState(state), std::move(action));
}

const ButtonStateData* MultiStateButton::GetButtonDataByState(ButtonState state) const {
    return FindBy(_buttonStates, &ButtonStateData::State, state);
}

void MultiStateButton::SetButtonByData(const ButtonStateData* look, Action action) {
    if (look) {
        buttonText->SetText(Localize(look->Text));
        buttonImage->SetSprite(look->Sprite);
        buttonImage->SetColor(look->Color);
    }
    button->onClick.Clear();
    if (action) button->onClick.Subscribe(this, std::move(action));
}

} // namespace menu
