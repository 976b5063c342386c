#include "app/settings/SettingSwitches.h"

#include "app/settings/ToggleView.h"
#include "app/sound/SoundManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace app {
namespace {

constexpr const char* kDamageTextPreference = "DamageTextState";

} // namespace

void BindSetting(Ref<ToggleView> toggle, bool isOn, std::function<void(bool)> apply) {
    toggle->UpdateView(isOn);
    toggle->AddListener([apply = std::move(apply)](bool state) {
        apply(state);
        PlaySfx(EClipType::Toggle);
        Hub().SaveProfile();
    });
}

void BindSoundAndVibration(Ref<ToggleView> sound, Ref<ToggleView> music, Ref<ToggleView> vibration) {
    const Ref<SoundManager> sounds = SoundManager::Instance();
    BindSetting(sound, !sounds->MutedSfx(), [sounds](bool isOn) { sounds->SetMutedSfx(!isOn); });
    BindSetting(music, !sounds->MutedMusic(), [sounds](bool isOn) { sounds->SetMutedMusic(!isOn); });
    BindSetting(vibration, CurrentProfile().settingData.hapticFeedback,
                [](bool isOn) { CurrentProfile().settingData.hapticFeedback = isOn; });
}

void StoreDamageTextSetting(bool isOn) {
    CurrentProfile().settingData.damageText = isOn;
    Device().preferences->SetInt(kDamageTextPreference, isOn ? 1 : 0);
}

bool StoredDamageTextSetting() {
    return Device().preferences->GetInt(kDamageTextPreference) == 1;
}

} // namespace app
