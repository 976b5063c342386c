/*
 * Builds the scrolling list and hands the binding on to its rows and to the bonus panel at the
 * end. Rows are made once and reused by later binds, so the list grows but does not shrink.
 */
#include "features/seasonpass/track/SeasonPassRewardTrackView.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "features/seasonpass/track/SeasonPassExtraRewardPanelView.h"
#include "features/seasonpass/track/SeasonPassLevelRowView.h"
#include "features/seasonpass/views/SeasonPassEasing.h"

namespace features {

REGISTER_COMPONENT(SeasonPassRewardTrackView)

void SeasonPassRewardTrackView::Bind(const SeasonPassTrackBinding& binding, const SeasonPassSnapshot& snapshot) {
    BindRows(binding);
    extraRewardPanel->Bind(binding.config, snapshot, binding.actions.extraRewardRequested);
}

void SeasonPassRewardTrackView::BindRows(const SeasonPassTrackBinding& binding) {
    EnsureRows(binding.config.maximumLevel);
    // Goes over the rows that exist and not the levels, so a shorter season hides the rows left
    // from a longer one.
    for (int level = 1; level <= std::ssize(rows); ++level) {
        if (level <= binding.config.maximumLevel)
            RowOf(level)->Bind(binding, level);
        else
            RowOf(level)->SetActive(false);
    }
}

void SeasonPassRewardTrackView::EnsureRows(int maximumLevel) {
    if (std::ssize(rows) >= maximumLevel) return;
    while (std::ssize(rows) < maximumLevel) {
        rows.push_back(rowTemplate.Instantiate<SeasonPassLevelRowView>(scrollRect->Content()->Owner()));
        rows.back()->Owner()->SetName(fmt::format("Level {:02}", rows.size()));
    }
    // New rows land behind the panel, so it is moved back to the end.
    extraRewardPanel->MoveToEnd();
}

Ref<SeasonPassLevelRowView> SeasonPassRewardTrackView::RowOf(int level) const {
    if (level < 1 || level > std::ssize(rows)) return {};
    return rows[level - 1];
}

void SeasonPassRewardTrackView::SetInteractable(bool value) {
    extraRewardPanel->SetInteractable(value);
    scrollRect->SetEnabled(value);
}

Task<> SeasonPassRewardTrackView::ScrollToProgressAsync(int reachedLevel, int maximumLevel, bool animate) {
    // The wait and the rebuild come first, so the position is set on a list whose size includes
    // the rows just bound.
    co_await EndOfFrame();
    Layout::RebuildNow(scrollRect->Content());
    // A position of 1 is the top: level 11 of 21 gives 1 - 10/20 = 0.5. Level 0 is clamped to the
    // top, and a single-level season divides by 1 instead of 0.
    const float target = 1 - Clamp01(float(reachedLevel - 1) / float(std::max(maximumLevel - 1, 1)));
    const float start = scrollRect->VerticalNormalizedPosition();
    scrollRect->StopMovement();
    const auto move = [this, start, target](float u) {
        scrollRect->SetVerticalNormalizedPosition(Lerp(start, target, SeasonPassEasing::OutCubic(u)));
    };
    co_await SeasonPassEasing::Animate(animate ? scrollDuration : 0, move);
}

} // namespace features
