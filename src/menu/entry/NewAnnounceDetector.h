#pragma once

#include "data/design/chapters/ChapterConfig.h"
#include "data/design/chapters/WaveConfig.h"
#include "data/records/CardItems.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/scene/SceneSingleton.h"
#include "menu/announcements/IntroduceItemUIData.h"

namespace menu {

/// Introduces each new thing once for a profile: levels, chapters and quests when the menu asks; enemies, bosses,
/// features and won cards as a battle brings them.
class NewAnnounceDetector : public SceneSingleton<NewAnnounceDetector> {
public:
    using Action = std::function<void()>;

    /// For each level.
    static constexpr int kLevelUpGems = 20;

    /// Whether one of the three calls below has something to show.
    bool HasNewsForMenu() const { return DueLevelUp() || DueChapter() || DueQuests(); }

    // Each calls back once: at once with nothing to show, or else a frame after the popup has closed.
    void DetectLevelUp(Action onFinish);
    void DetectNewChapter(Action onFinish);
    void DetectNewFeature(Action onFinish);

    /// Congratulates whoever has won that mode's last chapter, once.
    void AnnounceCampaignEnd(bool isEpic);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::optional<IntroduceItemUIData> DueLevelUp() const;
    std::optional<IntroduceItemUIData> DueChapter() const;
    std::optional<IntroduceItemUIData> DueQuests() const;
    static RewardItemDTO GrantNewBossReward();
    Task<> ShowLevelUpAnnouncement(IntroduceItemUIData record, Action onFinish);
    void ShowInMenu(const std::optional<IntroduceItemUIData>& record, Action onFinish);
    Action InvokeAfterPopupClosed(Action callback);
    static Task<> CallAfterPopupClosed(Action callback);

    void OnChapterStarted(const ChapterConfig& chapter);
    void OnBossSpawned(const WaveBossData& entry);
    void OnEnemySpawned(const WaveEnemyData& entry);
    void OnTurretAddedToInventory(TurretItemPtr item);
    void OnAbilityAddedToInventory(AbilityItemPtr item);
    void FlushPendingAnnouncements();

    bool enable = true;
    bool checkForLand = true;
    FIELDS(enable, checkForLand)

    std::vector<IntroduceItemUIData> _pendingTurretAnnouncements, _pendingAbilityAnnouncements;
};

} // namespace menu
