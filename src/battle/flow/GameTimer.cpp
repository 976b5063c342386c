#include "battle/flow/GameTimer.h"

#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(GameTimer)

void GameTimer::StartCount() {
    counting.Cancel();
    counting = Start(Count());
}

Task<> GameTimer::Count() {
    // Counting from the start keeps the frames' remainders from adding up.
    for (double tick = Time::Now() + 1;; ++tick) {
        co_await Seconds(tick - Time::Now());
        UpdateText();
        AddSeconds(1);
    }
}

void GameTimer::UpdateText() {
    if (!canvas) return;
    const bool isShown = debug && BetterDebug::CanLog();
    canvas->SetActive(isShown);
    if (!isShown) return;
    text->SetText(fmt::format("(DEBUGER) GameTimer: {:02}:{:02}:{:02}", _time.Hour(), _time.Minute(), _time.Second()));
}

} // namespace battle
