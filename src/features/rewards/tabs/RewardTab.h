#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "engine/scene/Prefab.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Button;
class CanvasGroup;
class RectTransform;
class ScrollView;
} // namespace engine

namespace menu {
class BadgeView;
} // namespace menu

namespace features {

class RewardChestButton;
class RewardTrack;

ENUM(TabType, DailyLogin = 0, Daily = 1, Weekly = 2, LifeTime = 3)

/// One page of the daily popup, with its button and badge in the tab row. As it stands it is the lifetime quests' page.
class RewardTab : public Component {
public:
    /// Adds up the items of the same kind, card and text.
    static void MergeRewards(RewardItems& target, const RewardItems& rewards);

    TabType TabName() const { return tabName; }
    Ref<SceneObject> QuestsParent() const { return questsParent; }
    Ref<Button> TabButton() const { return Tabbtn; }

    /// Builds what the design lists; called once, shown or not.
    virtual void Build() {}
    virtual void UpdateUI();
    virtual bool IsChestRewardAvailable() const { return false; }
    virtual bool IsAnyQuestRewardAvailable() const;
    bool IsBadgeActive() const { return IsChestRewardAvailable() || IsAnyQuestRewardAvailable(); }
    void SetSelected(bool isSelected);
    void ClaimAvailableChests(Ref<RewardChestButton> clickedButton);

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    /// Repeated while the tab is shown.
    virtual void UpdateTimeText() {}

    TabType tabName = TabType::LifeTime;
    Ref<Button> Tabbtn;
    Ref<menu::BadgeView> badge;
    Ref<SceneObject> selectedMark;
    /// What slides and fades in.
    Ref<CanvasGroup> content;
    OptionalRef<RewardTrack> track;
    OptionalRef<ScrollView> tabScrollRect;
    OptionalRef<SceneObject> questsParent;
    FIELDS(tabName, Tabbtn, badge, selectedMark, content, track, tabScrollRect, questsParent)

private:
    void PlayShowMotion();
    void StopShowMotion() const { contentSequence.Complete(); }
    void FadeItemsIn() const;
    void PlaySelectedTabFeedback();
    Task<> ScrollToTop();
    Task<> KeepTimeTextFresh();

    Sequence contentSequence, selectionSequence;
    Tween scrollTween;
};

} // namespace features
