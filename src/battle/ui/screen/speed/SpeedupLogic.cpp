#include "battle/ui/screen/speed/SpeedupLogic.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/ui/screen/speed/SpeedupView.h"
#include "engine/core/Format.h"

namespace battle {

using analytics::AnalyticManager;
using app::TimeScaleHandler;
using app::TimeScaleState;

std::string SpeedupLogic::GetSpeedText(TimeScaleState state) {
    if (state == TimeScaleState::Triple) return "x4";
    return state == TimeScaleState::Double ? "x2" : "x1";
}

void SpeedupLogic::Initialize() {
    view->UpdateView(GetCurrentState());
}

void SpeedupLogic::ToggleSpeed() {
    app::PlaySfx(EClipType::StandardBtn);
    const TimeScaleState state = TimeScaleHandler::Instance()->ToggleGameSpeed();
    const std::string label = GetSpeedText(state);
    AnalyticManager::LogCrash(fmt::format(
        "{} ButtonClicked breadcrumb source=SpeedupLogic buttonType={} button frame={}, timeScale={}, state={}",
        GameManager::StackDebugPrefix, label, Time::Frame(), Time::Scale(), state));
    AnalyticManager::LogEvent(analytics::EventTypes::ButtonClicked, {{"ButtonType", label + " button"}});
    view->UpdateView(state);
}

TimeScaleState SpeedupLogic::GetCurrentState() const {
    return TimeScaleHandler::Instance()->GetGameSpeed();
}

float SpeedupLogic::GetCurrentSpeedValue() const {
    return TimeScaleHandler::Instance()->GetGameSpeedValue();
}

TimeScaleState SpeedupLogic::RefreshPreferredSpeedAccess() const {
    return TimeScaleHandler::Instance()->RefreshPreferredGameSpeedAccess();
}

} // namespace battle
