#include "battle/ui/screen/speed/SpeedupView.h"

#include "battle/GameManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/save/UserProfile.h"
#include "data/store/SubscriptionManager.h"
#include "engine/core/Random.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

using app::TimeScaleState;
using data::SubscriptionManager;

namespace {

constexpr float kLongestFirstDelay = 0.4f;
constexpr int kBeats = 2;

} // namespace

REGISTER_COMPONENT(SpeedupView)

bool SpeedupView::ShouldPlaySpeedupAnimation(TimeScaleState state) {
    return state == TimeScaleState::Normal || (state == TimeScaleState::Double && SubscriptionManager::Have4X());
}

void SpeedupView::OnBound() {
    speedupButton->onClick.Subscribe(this, &SpeedupView::OnSpeedupClicked);
    x4OfferButton->onClick.Subscribe(this, &SpeedupView::OnX4OfferClicked);
    x4OfferButton->SetMeaning("offer");
}

void SpeedupView::OnCreated() {
    _defaultRootScale = root->LocalScale();
}

void SpeedupView::OnEnabled() {
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &SpeedupView::OnChangeSubPlan);
    // The subscription may have changed while the control was hidden.
    if (logic) OnChangeSubPlan();
    StartRoutine(BeatNowAndThen());
}

void SpeedupView::OnDisabled() {
    SubscriptionManager::OnSubscriptionChanged.Unsubscribe(this);
    StopSpeedupHeartbeat();
}

void SpeedupView::Initialize(std::shared_ptr<SpeedupLogic> speedupLogic) {
    logic = std::move(speedupLogic);
    OnChangeSubPlan();
}

void SpeedupView::OnChangeSubPlan() {
    const bool canSubscribe = SubscriptionManager::IsOffered();
    x4OfferButton->SetActive(canSubscribe && !SubscriptionManager::Have4X());
    if (logic) UpdateView(logic->RefreshPreferredSpeedAccess());
}

void SpeedupView::UpdateView(TimeScaleState state) {
    speedText->SetText(NumberUtils::FormatAmount(SpeedupLogic::GetSpeedText(state)));
    normalStateView->SetActive(state == TimeScaleState::Normal);
    fastStateView->SetActive(state == TimeScaleState::Double);
    ultraStateView->SetActive(state == TimeScaleState::Triple);
    if (quadrupleStateView) quadrupleStateView->SetActive(state == TimeScaleState::Quadruple);
    if (!ShouldPlaySpeedupAnimation(state)) StopSpeedupHeartbeat();
}

void SpeedupView::SetInteractable(bool interactable) {
    speedupButton->SetInteractable(interactable);
}

void SpeedupView::OnSpeedupClicked() {
    StopSpeedupHeartbeat();
    if (logic) logic->ToggleSpeed();
}

bool SpeedupView::IsX4OfferOpen() {
    return GameManager::Instance()->GameState() == GameState::Play &&
           !TurretManager::Instance()->placedTurretsData.empty();
}

void SpeedupView::OnFrame() {
    x4OfferLook->SetGrey(IsX4OfferOpen() ? 0 : 1);
}

void SpeedupView::OnX4OfferClicked() {
    if (IsX4OfferOpen()) OnSubscriptionAsked();
}

Task<> SpeedupView::BeatNowAndThen() {
    const Clock clock = ignoreTimeScale ? Clock::Real : Clock::Game;
    co_await Seconds(Random::Cosmetic().Range(0.0f, kLongestFirstDelay), clock);
    while (true) {
        co_await Seconds(heartbeatIntervalSeconds, clock);
        if (!logic || !speedupButton->IsEnabled() || !speedupButton->Interactable()) continue;
        if (ShouldPlaySpeedupAnimation(logic->RefreshPreferredSpeedAccess())) PlaySpeedupHeartbeat();
    }
}

void SpeedupView::PlaySpeedupHeartbeat() {
    if (_heartbeatSequence.IsAlive()) return;
    _heartbeatSequence = Sequence::Create(this, {.useUnscaledTime = ignoreTimeScale});
    for (int beat = 0; beat < kBeats; ++beat) {
        _heartbeatSequence.Chain(
            TweenUtils::DOScale(root, heartbeatScale, heartbeatUpDuration, {.ease = heartbeatUpEase}));
        _heartbeatSequence.Chain(
            TweenUtils::DOScale(root, _defaultRootScale, heartbeatDownDuration, {.ease = heartbeatDownEase}));
    }
}

void SpeedupView::StopSpeedupHeartbeat() {
    if (!_heartbeatSequence.IsAlive()) return;
    _heartbeatSequence.Stop();
    root->SetLocalScale(_defaultRootScale);
}

} // namespace battle
