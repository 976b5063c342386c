#include "battle/ui/screen/widgets/TutorialMuteButton.h"

#include "app/sound/SoundManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace battle {

using app::SoundManager;

REGISTER_COMPONENT(TutorialMuteButton)

void TutorialMuteButton::OnBound() {
    button->onClick.Subscribe(this, &TutorialMuteButton::OnButtonClicked);
}

void TutorialMuteButton::OnButtonClicked() {
    const Ref<SoundManager> sound = SoundManager::Instance();
    if (!sound) return;
    sound->SetMutedMusic(!sound->MutedMusic());
    sound->SetMutedSfx(!sound->MutedSfx());
    ShowMusicState();
    Hub().SaveProfile();
}

void TutorialMuteButton::ShowMusicState() {
    if (const auto sound = SoundManager::Instance())
        img->SetSprite(sound->MutedMusic() ? deactiveSprite : activeSprite);
}

} // namespace battle
