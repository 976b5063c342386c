/*
 * Declares one page for quests with medals and its daily and weekly forms. The forms differ only
 * in the period they hand to the shared constructor, which chooses medals, chests, countdown and
 * tooltip.
 */
#pragma once

#include "data/enums/QuestTypes.h"
#include "features/rewards/tabs/RewardTab.h"

namespace engine {
class Text;
} // namespace engine

namespace features {

/// The page of the daily or the weekly quests, under their medal counter and chests.
class MedalRewardTab : public RewardTab {
public:
    void Build() override;
    void UpdateUI() override;
    bool IsChestRewardAvailable() const override;
    bool IsAnyQuestRewardAvailable() const override;

protected:
    // Protected, so a page is made only through a subclass that settles the period.
    explicit MedalRewardTab(DataCollectionPeriod period) : period(period) {}

private:
    bool IsDaily() const { return period == DataCollectionPeriod::Daily; }
    void UpdateTimeText() override;
    void ShowMedalCount(int count);
    void ShowMedalTooltip() const;

    Ref<Text> CurrentMedals, RefreshTimeText;
    Ref<Button> medalButton;
    FIELDS(CurrentMedals, RefreshTimeText, medalButton)

    DataCollectionPeriod period;
    // The number on the label, which trails the real medal count while countUp runs.
    int shownMedals = 0;
    Tween countUp;
};

class DailyRewardTab : public MedalRewardTab {
public:
    DailyRewardTab() : MedalRewardTab(DataCollectionPeriod::Daily) {}
};

class WeeklyRewardTab : public MedalRewardTab {
public:
    WeeklyRewardTab() : MedalRewardTab(DataCollectionPeriod::Weekly) {}
};

} // namespace features
