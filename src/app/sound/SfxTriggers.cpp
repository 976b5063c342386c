#include "app/sound/SfxTriggers.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(ButtonPlaySfx)
REGISTER_COMPONENT(DefaultButtonSfx)
REGISTER_COMPONENT(PlayOnEnable)

void ButtonPlaySfx::OnCreated() {
    GetComponent<Button>()->onClick.Subscribe(this, [this] { PlaySfx(clip); });
}

void DefaultButtonSfx::OnCreated() {
    // Touches are handled first in a frame, so whatever has sounded by now is the button's doing.
    Button::OnAnyClicked.Subscribe(this, [this](const Button& button) {
        if (button.ShowsPress() && !SoundManager::Instance()->HasPlayedThisFrame()) PlaySfx(clip);
    });
}

void PlayOnEnable::OnEnabled() {
    PlaySfx(clip);
}

} // namespace app
