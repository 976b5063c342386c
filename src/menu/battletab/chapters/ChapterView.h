#pragma once

#include "data/enums/GameMode.h"
#include "engine/scene/Prefab.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {
class MileStoneRewardCard;
}

namespace menu {

class ChapterButton;

/// The scrolling list of all chapters, the last at the top. It is built once for each game mode, and opens on the
/// chapter that most wants the player's attention.
class ChapterView : public Component {
public:
    void InitView();
    /// Lays the list out, takes the loading view away and scrolls to the focus.
    void Show();
    const std::vector<Ref<ChapterButton>>& ChapterButtons() const { return chapterButtons; }
    /// Empty for an index that no chapter has.
    Ref<ChapterButton> GetChapterCard(int chapterIndex) const;
    Ref<ScrollView> ScrollRect() const { return scrollRect; }

    /// The claimable milestone that lies lowest in the list, if any.
    Ref<MileStoneRewardCard> GetQualifiedToEarn() const;
    /// The chapter's claimable milestones, by ascending wave.
    std::vector<Ref<MileStoneRewardCard>> GetAvailableRewardsForChapter(int chapterIndex) const;
    /// Makes exactly the claimable milestones glow.
    void SetQualifiedMileStoneVisual();

    void FocusHome();
    void FocusTop();
    void FocusQualifiedRewardChapter();

    void OnCreated() override;
    void OnFrame() override;

private:
    Task<> BuildEntries();
    Task<> RefreshCanvas();
    /// A positive offset looks further down the list.
    void FocusItemVariableHeight(Ref<ChapterButton> entry, float offset);

    Prefab chapterButtonTemplate;
    Ref<ScrollView> scrollRect;
    Ref<Button> homeChapterButtonTop, homeChapterButtonBottom, goTopButton;
    /// The share of the list that the view may stray from the focus before a home button shows.
    float farnessDistance = 10;
    FIELDS(chapterButtonTemplate, scrollRect, homeChapterButtonTop, homeChapterButtonBottom, goTopButton,
           farnessDistance)

    std::vector<Ref<ChapterButton>> chapterButtons;
    TaskHandle building;
    std::optional<GameMode> _initializedGameMode;
    int _currentFocusChapter = 0;
    Tween focusTween;
};

} // namespace menu
