#include "battle/ui/waves/WaveLoadingView.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/GameTimer.h"
#include "battle/flow/waves/WaveAnalytics.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/ui/screen/widgets/ScreenIndicator.h"
#include "battle/ui/screen/widgets/UIPulseScale.h"
#include "battle/ui/waves/WavePreviewDataFactory.h"
#include "battle/ui/waves/WavePreviewGlowView.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

#include <algorithm>

namespace battle {

using WaveAnalytics::LogOnFirstWave;

namespace {

constexpr float VisibleScale = 0.001f;
constexpr float kHeight = 1;
/// A move beyond this leaves an open preview pointing at nothing.
constexpr float kPreviewTolerance = 0.01f;

bool HasBoss(int waveIndex) {
    const std::vector<WaveData>& waves = WaveManager::Instance()->CurrentWaveData();
    return waveIndex < std::ssize(waves) && !waves[waveIndex].waveBossDatas.empty();
}

bool CanWavesGoOn() {
    const Ref<GameManager> game = GameManager::Instance();
    return game->IsMainhallAlive() && !game->IsChapterEnd() && game->GameState() != GameState::ReviveConfirmation;
}

} // namespace

REGISTER_COMPONENT(WaveLoadingView)

void WaveLoadingView::OnCreated() {
    screenIndicator = screenIndicatorTemplate.Instantiate<ScreenIndicator>();
    screenIndicator->SetTarget(GetTransform(), this);
}

void WaveLoadingView::InitView(bool isWavePreviewEnabled) {
    SetWavePreviewEnabled(isWavePreviewEnabled);
    InitView();
}

void WaveLoadingView::InitView() {
    StopBeatAnimation();
    _isActive = false;
    _isAnimating = false;
    _time = 0;
    AddListener(this, [this] { HandleNextWavePress(); });
    if (previewGlow) previewGlow->InitView();
}

void WaveLoadingView::AddListener(Object* owner, std::function<void()> action) {
    endLoadingButton->onClick.Clear();
    endLoadingButton->onClick.Subscribe(owner, std::move(action));
}

void WaveLoadingView::Show(WaveLoadingMode mode) {
    StopBeatAnimation();
    _loadingMode = mode;
    Appear(WaveManager::Instance()->CurrentWaveIndex() + 1, !GameManager::Instance()->IsTutorial());

    _isAnimating = true;
    _scaleTween = TweenUtils::DOScaleFrom(GetTransform(), Vec3(VisibleScale), UIMotion::EnterDuration(), 0.0f,
                                          {.ease = Ease::OutBack, .useUnscaledTime = true});
    _scaleTween.OnComplete(this, [this] {
        _isAnimating = false;
        RefreshPulse();
    });
}

Ref<Button> WaveLoadingView::PrepareTutorialPrompt() {
    InitView();
    Appear(WaveManager::Instance()->CurrentWaveIndex(), false);
    GetTransform()->SetLocalScale(Vec3(VisibleScale));
    PlayBeatAnimation();
    return endLoadingButton;
}

void WaveLoadingView::Appear(int waveIndex, bool withIndicator) {
    _scaleTween.Stop();
    icons.at(0)->SetActive(!HasBoss(waveIndex));
    icons.at(1)->SetActive(HasBoss(waveIndex));
    endLoadingButton->SetActive(true); // the tutorial puts it away after its prompt
    SetActive(true);
    if (previewGlow && !_isWavePreviewOpen) previewGlow->HideImmediate();
    screenIndicator->SetIndicatorActive(withIndicator);
    EnableRayCastTargets();
    slider->SetValue(0);
    FollowEntrance();
}

void WaveLoadingView::Hide() {
    StopBeatAnimation();
    HideWavePreview();
    _isActive = false;
    _isAnimating = true;
    _scaleTween.Stop();
    _scaleTween = TweenUtils::DOScale(GetTransform(), 0.0f, UIMotion::ExitDuration(),
                                      {.ease = Ease::InCubic, .useUnscaledTime = true});
    _scaleTween.OnComplete(this, [this] {
        if (previewGlow) previewGlow->HideImmediate();
        SetActive(false);
    });
}

/// New roads and land begin at the entrance, and whatever is placed or aimed may be meant for what lies below.
void WaveLoadingView::MakeWay() {
    const bool isInTheWay = IsPlacing(GameManager::Instance()->GameState()) ||
                            GameUI::Instance()->CurrentUiState() == GameUIState::SelectAbility;
    if (std::exchange(isHidden, isInTheWay) == isInTheWay) return;
    canvasGroup->SetBlocksRaycasts(!isHidden);
    TweenUtils::DOKill(canvasGroup);
    TweenUtils::DOFade(canvasGroup, isHidden ? 0 : 1, UIMotion::ExitDuration(), {.useUnscaledTime = true});
    screenIndicator->Owner()->SetActive(!isHidden);
}

void WaveLoadingView::ActiveTimer(float totalTime) {
    _loadingMode = WaveLoadingMode::Timed;
    GameUI::Instance()->HideWavePreviewEarlyCallText();
    _totalTime = totalTime;
    _time = 0;
    _isActive = true;
}

void WaveLoadingView::OnFrame() {
    FollowEntrance();
    MakeWay();
    CloseOnOutsidePress();
    if (_isActive) CountDown();
}

void WaveLoadingView::OnDisabled() {
    if (screenIndicator) screenIndicator->SetIndicatorActive(false);
    StopBeatAnimation();
}

void WaveLoadingView::FollowEntrance() {
    const Vec3 place = WithY(PathManager::Instance()->GetEndPositionFirstPath(), kHeight);
    if (_isWavePreviewOpen && Distance(place, GetTransform()->Position()) > kPreviewTolerance) HideWavePreview();
    GetTransform()->SetPosition(place);
}

void WaveLoadingView::CloseOnOutsidePress() {
    if (!_isWavePreviewOpen || !Input::PointerPressed()) return;
    const auto isInside = [this](const Ref<SceneObject>& hit) {
        return hit->IsInside(endLoadingButton->Owner()) ||
               GameUI::Instance()->IsWavePreviewTransform(hit->GetTransform());
    };
    if (std::ranges::none_of(PointerRouter::RaycastAll(Input::PointerPosition()), isInside)) HideWavePreview();
}

void WaveLoadingView::CountDown() {
    _time += Time::Delta();
    slider->SetValue(_totalTime > 0 ? _time / _totalTime : 1);
    if (_time < _totalTime) return;

    Hide();
    if (IsNextWaveBlocked("InGame_Event_WaveView_TimerFired_Block")) {
        Start(StartWaveAfterRevive());
        return;
    }
    LogOnFirstWave("InGame_Event_WaveView_TimerFired_OnEnd");
    OnEndLoading();
}

Task<> WaveLoadingView::StartWaveAfterRevive() {
    co_await Until(CanWavesGoOn);
    OnEndLoading();
}

bool WaveLoadingView::IsNextWaveBlocked(const char* diagnostic) const {
    if (CanWavesGoOn()) return false;
    const Ref<GameManager> game = GameManager::Instance();
    if (game->IsMainhallAlive())
        LogOnFirstWave(diagnostic, {{"state", EnumName(game->GameState())}});
    else
        LogOnFirstWave(diagnostic);
    return true;
}

void WaveLoadingView::HandleNextWavePress() {
    if (!enableWavePreview || _isWavePreviewOpen) return StartNextWave();
    if (TryShowWavePreview()) return;
    BetterDebug::LogWarning("WaveLoadingView: the wave preview failed to show. Check the preview panel, its row "
                            "templates and the coming wave's data.");
}

void WaveLoadingView::StartNextWave() {
    LogOnFirstWave("InGame_Event_WaveView_NextWave_Clicked");
    if (_isAnimating) return;
    HideWavePreview();
    if (IsNextWaveBlocked("InGame_Event_WaveView_NextWave_Blocked")) return;

    if (const float skippedSeconds = _isActive ? _totalTime - _time : 0; skippedSeconds > 0) {
        LevelManager::Instance()->MainHall()->OnHeal(skippedSeconds);
        GameTimer::Instance()->AddSeconds(TruncateToInt(skippedSeconds));
    }
    Hide();
    OnEndLoading();
}

void WaveLoadingView::OnEndLoading() {
    LogOnFirstWave("InGame_Event_loadingEnd");
    WaveManager::Instance()->NextWave();
}

void WaveLoadingView::SetWavePreviewEnabled(bool value) {
    enableWavePreview = value;
    if (!value) HideWavePreview();
}

bool WaveLoadingView::TryShowWavePreview() {
    if (_isAnimating) return true;
    std::vector<WavePreviewRowData> rows;
    if (!WavePreviewDataFactory::TryBuildUpcomingWaveRows(rows)) {
        BetterDebug::LogWarning(
            fmt::format("WaveLoadingView: No preview rows were built for upcoming wave. CurrentWaveIndex={}.",
                        WaveManager::Instance()->CurrentWaveIndex()));
        return false;
    }

    const bool isEarlyCall =
        _loadingMode == WaveLoadingMode::EarlyCall && !_isActive && !EnemyManager::Instance()->AllEnemies().empty();
    const Vec3 position = GetTransform()->Position();
    if (!GameUI::Instance()->ShowWavePreviewInfo(rows, position, isEarlyCall)) {
        BetterDebug::LogWarning(
            fmt::format("WaveLoadingView: WavePreviewInfoUI failed to render preview rows. RowCount={}.", rows.size()));
        return false;
    }

    const Ref<GameManager> game = GameManager::Instance();
    if (game->HasSelectedDeckItem()) game->DeselectDeckItem();
    _isWavePreviewOpen = true;
    if (previewGlow) previewGlow->Show();
    // The board stays still if it can: a quick second tap falls where the first one found the call.
    if (!GameUI::Instance()->HasRoomForWavePreview()) game->FocusOnWavePreview(position);
    return true;
}

void WaveLoadingView::HideWavePreview() {
    if (previewGlow) previewGlow->Hide();
    if (std::exchange(_isWavePreviewOpen, false)) GameUI::Instance()->HideWavePreviewInfo();
}

void WaveLoadingView::HideWavePreviewImmediate() {
    _isWavePreviewOpen = false;
    if (previewGlow) previewGlow->HideImmediate();
    GameUI::Instance()->HideWavePreviewInfoImmediate();
}

/// The pulse invites only those who may not know the button yet.
void WaveLoadingView::RefreshPulse() {
    if (GameManager::Instance()->IsTutorial() || WaveManager::Instance()->CurrentWaveIndex() == 0)
        PlayBeatAnimation();
    else
        StopBeatAnimation();
}

void WaveLoadingView::PlayBeatAnimation() {
    beatAnimation->PlayAnimation();
}

void WaveLoadingView::PauseBeatAnimation() {
    beatAnimation->PauseAnimation();
}

void WaveLoadingView::StopBeatAnimation() {
    beatAnimation->StopAnimation(true);
}

void WaveLoadingView::SetRayCastTargets(bool value) {
    endLoadingButton->SetInteractable(value);
    for (const Ref<Graphic>& image : _raycastTargetImages)
        image->SetRaycastTarget(value);
}

} // namespace battle
