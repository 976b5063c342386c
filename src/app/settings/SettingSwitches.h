#pragma once

#include "foundation/Prelude.h"

namespace app {

class ToggleView;

// What the settings popup and the battle's settings panel share.

/// Shows the state, and makes each click apply the new one, play the click sound and save the profile.
void BindSetting(Ref<ToggleView> toggle, bool isOn, std::function<void(bool)> apply);
void BindSoundAndVibration(Ref<ToggleView> sound, Ref<ToggleView> music, Ref<ToggleView> vibration);
/// Stores the damage-number switch in the profile and in the preference that the next battle reads.
void StoreDamageTextSetting(bool isOn);
/// Off while there is no such preference, whatever the profile says.
bool StoredDamageTextSetting();

} // namespace app
