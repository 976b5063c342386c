/*
 * Polls the play-time tracker at a fixed interval and writes the total to a label, showing 0 while
 * there is no tracker.
 */
#include "data/progression/PlayTimeCounterView.h"

#include "data/progression/PlayTimeTrackerManager.h"
#include "engine/ui/Text.h"

namespace data {

REGISTER_COMPONENT(PlayTimeCounterView)

void PlayTimeCounterView::OnCreated() {
    if (!counterText) counterText = GetComponentInChildren<Text>(true);
}

void PlayTimeCounterView::OnEnabled() {
    // Starts with a full timer, so the first frame refreshes at once.
    refreshTimer = RefreshIntervalSeconds;
}

void PlayTimeCounterView::OnFrame() {
    refreshTimer += Time::RealDelta();
    if (refreshTimer < RefreshIntervalSeconds) return;
    // Reset to zero, not reduced, so one long frame causes a single refresh.
    refreshTimer = 0.0f;
    Refresh();
}

void PlayTimeCounterView::Refresh() {
    if (!counterText) return;
    const Ref<PlayTimeTrackerManager> tracker = PlayTimeTrackerManager::Instance();
    const double seconds = tracker ? tracker->TotalPlayTimeInSeconds() : 0.0;
    counterText->SetText(fmt::format("PLAYTIME\n{}", FloorToInt(seconds)));
}

} // namespace data
