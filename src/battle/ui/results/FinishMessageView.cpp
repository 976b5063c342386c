#include "battle/ui/results/FinishMessageView.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/rewards/ChestRewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "battle/GameManager.h"
#include "battle/ui/results/FinishReportTabView.h"
#include "battle/ui/results/ItemRewardUI.h"
#include "battle/ui/results/stats/DamageStatsPanelView.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/Engine.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/GridLayout.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/config/FeatureFlags.h"
#include "foundation/events/IEvent.h"
#include "foundation/scene/MyScene.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "foundation/ui/widgets/LoadingButton.h"
#include "monetization/ads/AdManager.h"
#include "platform/Platform.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(FinishMessageView)

namespace {

constexpr size_t kSlotsWithoutScrolling = 4;
/// The tiles of a haul of up to `rewards`: few are large, so as not to leave the panel bare, and many still all fit.
struct TileLayout {
    size_t rewards;
    int columns;
    float size;
    float spacing;
};
constexpr std::array kTileLayouts{TileLayout{3, 3, 264, 20}, TileLayout{8, 4, 192, 20}, TileLayout{15, 5, 152, 12}};

const TileLayout& TileLayoutFor(size_t rewards) {
    const auto fits =
        std::ranges::find_if(kTileLayouts, [=](const TileLayout& tiles) { return rewards <= tiles.rewards; });
    return fits == kTileLayouts.end() ? kTileLayouts.back() : *fits;
}

/// It comes up where the abilities were, and one more tap for them would throw the page away unread.
constexpr double kFirstTouchDelay = 1;

constexpr Color kWinColor = Color::Green();
constexpr Color kLossColor = Color::Red();

void LoadMenuUnlessThere() {
    if (MyScene::GetCurrentScene() != SceneType::MainMenu) MyScene::LoadMenu();
}

} // namespace

void FinishMessageView::InitView() {
    continueButton->GetButton()->onClick.Clear();
    continueButton->GetButton()->onClick.Subscribe(this, [this] {
        if (!leaving.IsRunning()) leaving = Start(Leave());
    });
    continueButton->HideLoading();
    chestRewardView->InitView();
    tabView->InitView();
}

Task<> FinishMessageView::Show(int kills, int waveNumber, bool win, std::optional<DataRewardResult> result,
                               bool isChestAvailable) {
    SetActive(true);
    continueButton->GetButton()->Rest(kFirstTouchDelay);
    tabView->ShowRewardsTab(true);
    ShowShareButton();
    BetterDebug::Log("[XP System] FinishMessageShow win={}, playerXpReward={}, playerXpLevelUps={}", win,
                     result ? result->playerXpReward : -1, result ? result->playerXpLevelUps : -1);
    CountKills(kills);
    waveText->SetText(NumberUtils::FormatAmount(waveNumber));
    damageStatsPanelView->Render(DamageStatsService::GetSnapshot());
    if (IsDevelopmentBuild()) DamageStatsService::LogUntrackedDamage();
    UpdateRewardItems(result.value_or(DataRewardResult{}));
    if (result && !result->chestTypes.empty())
        chestRewardView->UpdateView(result->chestTypes.front(), isChestAvailable);
    ShowTitle(win);

    co_await NextFrame();
    if (const Ref<app::SoundManager> sound = app::SoundManager::Instance()) sound->StopMusic();
    app::PlaySfx(win ? EClipType::Victory : EClipType::Defeat);
    if (continueButton) continueButton->SetActive(true);
}

void FinishMessageView::Hide() {
    _killCountSequence.Stop();
    _shareButton->onClick.Clear();
    damageStatsPanelView->Clear();
    SetActive(false);
}

void FinishMessageView::ShowShareButton() {
    const Asset<FeatureFlagsSO> flags = FeatureFlags::Settings();
    _shareButton->SetActive(flags && flags->shareFeature);
    _shareButtonLable->SetText(Localize("share"));
    _shareButton->onClick.Clear();
    _shareButton->onClick.Subscribe(this, &FinishMessageView::OnShareClick);
}

void FinishMessageView::CountKills(int kills) {
    const auto show = [this](float count) { killsText->SetText(NumberUtils::FormatAmount(RoundToInt(count))); };
    show(0);
    _killCountSequence.Stop();
    _killCountSequence = Tweens::Value(this, 0.0f, static_cast<float>(std::max(0, kills)), killCountAnimationDuration,
                                       show, {Ease::Linear, killCountAnimationDelay, true});
}

void FinishMessageView::UpdateRewardItems(const DataRewardResult& result) {
    const std::vector<RewardItemViewData> items = BuildRewardItemData(result);
    const auto slots = rewardsScrollView->Content()->GetComponentsInChildren<ItemRewardUI>(true);
    for (size_t i = 0; i < slots.size(); ++i) {
        TweenUtils::DOKill(slots[i]->GetTransform());
        slots[i]->SetActive(i < items.size());
        if (i >= items.size()) continue;
        slots[i]->UpdateView(items[i]);
        const float delay = UIMotion::ContentRevealDelay() + UIMotion::ContentStaggerDelay() * static_cast<float>(i);
        TweenUtils::DOScaleFrom(slots[i]->GetTransform(), Vec3(1), UIMotion::EnterDuration(), 0.0f,
                                {.ease = UIMotion::SoftEasing(), .delay = delay, .useUnscaledTime = true});
    }
    const TileLayout& tiles = TileLayoutFor(items.size());
    const Ref<GridLayout> grid = rewardsScrollView->Content()->GetComponent<GridLayout>();
    grid->SetConstraint(GridConstraint::FixedColumnCount, tiles.columns);
    grid->SetCellSize(Vec2(tiles.size));
    grid->SetSpacing(Vec2(tiles.spacing));
    rewardsScrollView->SetVertical(items.size() > kSlotsWithoutScrolling);
    noRewardsNote->SetActive(items.empty());
    if (items.size() > slots.size())
        BetterDebug::LogWarning("[FinishMessageView] Add more reward items in the Inspector.");
}

void FinishMessageView::ShowTitle(bool win) {
    backTitleImage->SetColor(win ? kWinColor : kLossColor);
    titleText->SetText(Localize(win ? "Victory" : "TryAgain"));
    winDecor->SetActive(win);
    lossDecor->SetActive(!win);
}

/// The cards won are introduced once the player has seen the result.
Task<> FinishMessageView::Leave() {
    app::PlaySfx(EClipType::BottonPositive);
    economy::RewardSystem::SetIsGameEndReward(false);
    co_await While([] { return app::NavigationManager::Instance()->IsOpenAnyPopup(); });
    GoOn();
}

void FinishMessageView::GoOn() {
    if (GameManager::Instance()->IsTutorial()) {
        analytics::AnalyticManager::LogEvent(analytics::EventTypes::TutorialFinishMessageButton);
        MyScene::LoadPreload();
        return;
    }
    const Ref<monetization::AdManager> ads = monetization::AdManager::Instance();
    if (!app::TimeManager::IsOnline().Value() || !ads) {
        MyScene::LoadMenu();
        return;
    }
    continueButton->ShowLoading();
    ads->TryShowInterstitialThen(LoadMenuUnlessThere, "interstitial");
}

void FinishMessageView::OnShareClick() {
    AppServiceLocator::Require<IEvent>().BroadcastEvent(EEventType::OnShareClick);
}

} // namespace battle
