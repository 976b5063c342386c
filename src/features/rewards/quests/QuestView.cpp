#include "features/rewards/quests/QuestView.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/rewards/RewardResult.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/CurrentSave.h"
#include "data/quests/QuestDataKeyConstants.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "features/rewards/quests/MedalTrack.h"
#include "features/rewards/quests/QuestManager.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/frame/LockedFeature.h"
#include "menu/frame/bars/BottomMenuUI.h"

namespace features {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;

constexpr int kMostParticles = 10;
/// Rows move up as their rewards are claimed, so that "Go" comes to lie where a "Claim" was. Whoever taps through the
/// claims needs so long to see it.
constexpr double kGoPauseSeconds = 1;

std::optional<DataCollectionPeriod> MedalPeriodOf(RewardType type) {
    if (type == RewardType::DailyMedal) return DataCollectionPeriod::Daily;
    if (type == RewardType::WeeklyMedal) return DataCollectionPeriod::Weekly;
    return std::nullopt;
}

analytics::AnalyticData Identify(const QuestConfig& quest) {
    return {{"quest_type", EnumName(quest.QuestPeriod)}, {"quest_id", quest.QuestName}};
}

/// The features in which these counters can rise.
constexpr std::pair<std::string_view, FeatureType> kNeededFeatures[] = {
    {QuestDataKeyConstants::PlayerWinEpic, FeatureType::EpicChallenges},
    {QuestDataKeyConstants::OfflineCoin, FeatureType::OfflineEarning}};

/// What must happen before the player can go and do it; empty if it can be done now.
std::string WhyNotYet(const Quest& quest) {
    if (quest.BaseDataType == QuestDataType::Merge && !menu::CollectionTabUI::OpenMergingIfDue())
        return Localize("_QUEST_MERGE_LOCKED");
    for (const auto& [counter, feature] : kNeededFeatures) {
        if (quest.TargetKey == counter && CurrentProgression().IsFeatureLocked(feature))
            return menu::WhyLocked(feature);
    }
    return {};
}

} // namespace

REGISTER_COMPONENT(QuestView)

void QuestView::Init(const QuestConfig& quest) {
    config = quest;
    Owner()->SetName(quest.QuestName);
    ClaimBtn->onClick.Subscribe(this, &QuestView::Claim);
    NavigateBtn->onClick.Subscribe(this, [this] { Navigate(); });
    CheckState();
}

void QuestView::CheckState() {
    SetState(ReadState());
    if (currentState == QuestState::UnClaimed) LogQuestCompleted();
    UpdateView();
}

void QuestView::LogQuestCompleted() {
    if (!std::exchange(_completionEventFired, true))
        AnalyticManager::LogEvent(EventTypes::QuestCompleted, Identify(config));
}

void QuestView::SetState(QuestState state) {
    currentState = state;
    ClaimBtn->SetActive(state == QuestState::UnClaimed);
    NavigateBtn->SetActive(state == QuestState::NotReached);
    claimedMark->SetActive(state == QuestState::Claimed);
    if (state == QuestState::UnClaimed) Owner()->SetAsFirstSibling();
    if (state == QuestState::Claimed) Owner()->SetAsLastSibling();
}

void QuestView::UpdateView() {
    const int progress = config.GetCurrentProgress();
    const int target = ShownTarget();
    ProgressionTxt->SetText(NumberUtils::FormatAmount(progress) + " / " + NumberUtils::FormatAmount(target));
    DescriptionTxt->SetText(Description());
    reward->Init(config.QuestReward.rewardType, AmountOf(std::max(1, RewardsReached())));
    AnimateProgress(target == 0 ? 1 : Clamp01(static_cast<float>(progress) / static_cast<float>(target)));
}

void QuestView::AnimateProgress(float targetValue) {
    slider->FillImage()->SetActive(targetValue > 0);
    progressTween.Stop();
    progressTween =
        TweenUtils::DOValue(slider, targetValue, UIMotion::FillDuration(), {.ease = UIMotion::SoftEasing()});
}

void QuestView::Claim() {
    if (ReadState() != QuestState::UnClaimed) return;
    for (const Ref<QuestView>& row : Owner()->Parent()->GetComponentsInChildren<QuestView>())
        row->NavigateBtn->CoolDown(kGoPauseSeconds);
    const int rewards = RewardsReached();
    // First, so that every check that the grant sets off sees the quest as claimed.
    for (int i = 0; i < rewards; ++i)
        RecordClaim();
    GrantRewards(rewards);
    Hub().SaveProfile();
    for (int i = 0; i < rewards; ++i) {
        LogQuestClaimed();
        OnClaimed();
    }
    CheckState();
    OnQuestRewardClaimed();
}

void QuestView::RecordClaim() {
    CurrentProfile().QuestsStats[config.QuestName] = 1;
}

void QuestView::GrantRewards(int count) {
    if (const auto period = MedalPeriodOf(config.QuestReward.rewardType))
        GrantMedals(*period);
    else
        GrantCurrency(AmountOf(count));
}

int QuestView::AmountOf(int rewards) const {
    return ClampToInt(int64_t{config.QuestReward.Amount} * rewards);
}

void QuestView::GrantMedals(DataCollectionPeriod period) {
    int& medals = MedalTrack(period).Medals();
    medals = SaturatingAdd(medals, config.QuestReward.Amount);
    const auto seasonPass = SeasonPassService::Current();
    if (seasonPass && period == DataCollectionPeriod::Daily)
        StartDetached(Discard(seasonPass->AddScoreAsync(config.QuestReward.Amount)));
    QuestManager::Instance()->ShowMedalVfx(period, reward->GetTransform()->Position());
    app::PlaySfx(EClipType::MedalGain);
}

void QuestView::GrantCurrency(int amount) {
    const Reward& prize = config.QuestReward;
    const std::optional<CurrencyType> currency = ParseEnum<CurrencyType>(EnumName(prize.rewardType));
    if (!currency || currency == CurrencyType::None) {
        BetterDebug::LogError(
            fmt::format("[Quest] Currency reward mapping is missing for reward type '{}'.", prize.rewardType));
        return;
    }
    const Vec3 from = reward->GetTransform()->Position();
    Hub().AddCurrency(amount, *currency, false, SinkSourceReason::Quest);
    menu::MainSceneHandler::UpdateDetails();
    battle::UIParticleCollectableManager::Instance()->SpawnParticle(
        from, currency == CurrencyType::Coin ? UIParticleType::Coin : UIParticleType::Gem,
        static_cast<float>(std::clamp(amount, 0, kMostParticles)));
}

void QuestView::LogQuestClaimed() const {
    analytics::AnalyticData event = Identify(config);
    event["reward"] = std::to_string(config.QuestReward.Amount);
    if (const auto period = MedalPeriodOf(config.QuestReward.rewardType))
        event["total_token_balance"] = std::to_string(MedalTrack(*period).Medals());
    AnalyticManager::LogEvent(EventTypes::QuestClaimed, std::move(event));
}

void QuestView::Navigate() const {
    if (const std::string reason = WhyNotYet(config.Quest); !reason.empty()) return app::ShowToast(reason);
    app::NavigationManager::Instance()->CloseAllPopups();
    if (config.NavigateTarget == NavigateTarget::Shop) menu::BottomMenuUI::MoveToShopTab();
    if (config.NavigateTarget == NavigateTarget::Collection) menu::BottomMenuUI::MoveToCollectionTab();
    if (config.NavigateTarget == NavigateTarget::Upgrade) menu::BottomMenuUI::MoveToSkillTab();
}

} // namespace features
