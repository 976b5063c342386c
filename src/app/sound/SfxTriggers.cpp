#include "app/sound/SfxTriggers.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(ButtonPlaySfx)
REGISTER_COMPONENT(PlayOnEnable)

void ButtonPlaySfx::OnCreated() {
    GetComponent<Button>()->onClick.Subscribe(this, [this] { PlaySfx(clip); });
}

void PlayOnEnable::OnEnabled() {
    PlaySfx(clip);
}

} // namespace app
