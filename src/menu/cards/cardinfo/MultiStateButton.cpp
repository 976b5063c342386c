#include "menu/cards/cardinfo/MultiStateButton.h"

#include "app/text/DynamicTexts.h"
#include "data/design/FindBy.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(MultiStateButton)

void MultiStateButton::UpdateView(ButtonState state, Action action) {
    if (const ButtonStateData* look = FindBy(buttonStates, &ButtonStateData::State, state)) {
        buttonText->SetText(app::Localize(look->Text));
        buttonImage->SetSprite(look->Sprite);
        buttonImage->SetColor(look->Color);
    }
    button->onClick.Clear();
    if (action) button->onClick.Subscribe(this, std::move(action));
}

} // namespace menu
