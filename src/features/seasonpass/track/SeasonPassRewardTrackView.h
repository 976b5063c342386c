#pragma once

#include "features/seasonpass/service/SeasonPassSnapshot.h"
#include "features/seasonpass/track/SeasonPassTrackBinding.h"

namespace engine {
class ScrollView;
} // namespace engine

namespace features {

class SeasonPassExtraRewardPanelView;
class SeasonPassLevelRowView;

/// The scrolling list of the season: a row for each level, and then the bonus chests.
class SeasonPassRewardTrackView : public Component {
public:
    /// Builds the rows that are missing, also ahead of the first `Bind`.
    void EnsureRows(int maximumLevel);
    void Bind(const SeasonPassTrackBinding& binding, const SeasonPassSnapshot& snapshot);
    void BindRows(const SeasonPassTrackBinding& binding);
    /// Switches the scrolling and the bonus chest; the rows' buttons stay as they are.
    void SetInteractable(bool value);
    Task<> ScrollToProgressAsync(int reachedLevel, int maximumLevel, bool animate);
    /// Empty for a level that has no row.
    Ref<SeasonPassLevelRowView> RowOf(int level) const;

private:
    Ref<ScrollView> scrollRect;
    Prefab rowTemplate;
    Ref<SeasonPassExtraRewardPanelView> extraRewardPanel;
    float scrollDuration = 0.65f;
    FIELDS(scrollRect, rowTemplate, extraRewardPanel, scrollDuration)

    std::vector<Ref<SeasonPassLevelRowView>> rows;
};

} // namespace features
