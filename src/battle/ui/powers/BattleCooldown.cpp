#include "battle/ui/powers/BattleCooldown.h"

#include "app/text/DynamicTexts.h"
#include "battle/flow/GameTimer.h"
#include "foundation/text/NumberUtils.h"

namespace battle {

void BattleCooldown::Start(float seconds) {
    end = GameTimer::Instance()->CurrenTime().AddSeconds(seconds);
}

float BattleCooldown::SecondsLeft() const {
    const Ref<GameTimer> clock = GameTimer::Instance();
    return clock ? std::max(static_cast<float>((end - clock->CurrenTime()).TotalSeconds()), 0.0f) : 0;
}

std::string SecondsText(float seconds) {
    return NumberUtils::FormatAmount(seconds) + " " + Localize("_TIMER_SECOND");
}

} // namespace battle
