#pragma once

#include "data/design/chapters/ChapterConfig.h"
#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace menu {
class MileStoneRewardCard;
}

namespace menu {

/// One chapter of the chapter list: its island, name, rewards and milestones. A tap makes it the current chapter.
class ChapterButton : public Component {
public:
    static constexpr size_t kMostRewards = 4;

    /// One reward of each kind. Amounts add up, except those of cards, where the amount names the card.
    static std::vector<Reward> MergeRewards(const ChapterConfig& chapter);

    void InitView();
    void UpdateView(Asset<ChapterConfig> chapter);
    void OnButtonClick();

    int Season() const { return config->season; }
    Ref<Button> MainButton() const { return mainButton; }
    bool IsLocked() const { return isLocked; }
    /// By ascending wave.
    const std::vector<Ref<MileStoneRewardCard>>& MileStoneCards() const { return mileStoneRewardCards; }
    /// Where the list's progress line ends after that many waves of this chapter, in the space of `line`.
    float ProgressHeight(int wavesPassed, Ref<Transform> line) const;

private:
    void ShowRewards();
    void InitMileStones();
    void ShowPreview() const;

    Ref<Image> background, icon;
    Ref<Button> mainButton, chapterPreviewButton;
    Ref<Text> title, chapterNumberText, waveText;
    Ref<SceneObject> lockedView;
    Ref<Image> lockedViewImage;
    Prefab rewardViewTemplate, mileStoneRewardCardTemplate, rewardViewGameItem;
    Ref<SceneObject> rewardRow, unlockSection;
    Ref<SceneObject> mileStoneRewardCardPlace, mileStoneUnlocksPlace;
    /// The chapter's own stop on the progress line.
    Ref<RectTransform> marker;
    FIELDS(background, icon, mainButton, chapterPreviewButton, title, chapterNumberText, waveText, lockedView,
           lockedViewImage, rewardViewTemplate, mileStoneRewardCardTemplate, rewardViewGameItem, rewardRow,
           unlockSection, mileStoneRewardCardPlace, mileStoneUnlocksPlace, marker)

    Asset<ChapterConfig> config;
    std::vector<Ref<MileStoneRewardCard>> mileStoneRewardCards;
    bool isLocked = false;
};

} // namespace menu
