#include "menu/profile/PlayerProfileXpView.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace menu {
namespace {

PlayerLevel SavedLevel() {
    const DataHub* hub = FindHub();
    if (!hub || !hub->userProfile || !hub->userProfile->progressionData) return {};
    return CurrentProgression().playerLevel;
}

} // namespace

REGISTER_COMPONENT(PlayerProfileXpView)

void PlayerProfileXpView::Refresh(bool animate) {
    const auto format = [](int value) { return NumberUtils::FormatAmount(StringHelper::FormatLocalizeNumber(value)); };
    const PlayerLevel level = SavedLevel();
    const int next = level.GetNextLevelCost(AppData::Instance()->PlayerXpConfigData());
    if (levelText) levelText->SetText(format(level.currentLevel));
    if (xpText) xpText->SetText(format(level.experience) + "/" + format(next));
    if (!xpSlider) return;

    const float fill = next >= 1 ? Clamp01(static_cast<float>(level.experience) / static_cast<float>(next)) : 0;
    _sliderTween.Stop();
    _sliderTween = TweenUtils::DOValue(xpSlider, fill, animate ? animationDuration : 0,
                                       {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

} // namespace menu
