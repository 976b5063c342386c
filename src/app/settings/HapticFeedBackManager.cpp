#include "app/settings/HapticFeedBackManager.h"

#include "data/CurrentSave.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace app::HapticFeedBackManager {

void Feedback(HapticPower power) {
    using enum platform::HapticStrength;
    if (!data::CurrentProfile().settingData.hapticFeedback) return;
    if (power == HapticPower::Small) Device().system->Vibrate(Light);
    if (power == HapticPower::Medium) Device().system->Vibrate(Medium);
    if (power == HapticPower::Heavy) Device().system->Vibrate(Heavy);
}

} // namespace app::HapticFeedBackManager
