#include "menu/shell/bars/HeaderUI.h"

#include "app/navigation/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/shell/profile/PlayerProfileHud.h"

namespace menu {
namespace {

constexpr float kCountUpFactor = 1.1f;
constexpr float kPulseScale = 1.045f;
constexpr float kPulseFactor = 0.65f;
constexpr int kFramesBeforeInput = 5;
const TweenOptions kSoft{.ease = Ease::OutCubic, .useUnscaledTime = true};

void ShowAmount(Text& label, int64_t amount) {
    label.SetText(StringHelper::FormatLocalizeNumber(amount, "N0"));
}

} // namespace

REGISTER_COMPONENT_AS(HeaderUI, "MenuHeaderUI")

Ref<HeaderUI> HeaderUI::Find() {
    return app::NavigationManager::IsExist() ? app::NavigationManager::Instance()->HeaderUI().As<HeaderUI>() : nullptr;
}

void HeaderUI::OnEnabled() {
    DataHub::OnProfileLoaded.Subscribe(this, &HeaderUI::UpdateCounters);
    DataHub::OnCurrencyBalanceChanged.Subscribe(this, &HeaderUI::UpdateCurrencyCounter);
    UpdateCounters();
}

void HeaderUI::OnFirstFrame() {
    BringToNormal();
    UpdateCounters();
    UpdateProfileHud();
    StartRoutine(EnableInputSoon());
}

void HeaderUI::OnDisabled() {
    DataHub::OnProfileLoaded.Unsubscribe(this);
    DataHub::OnCurrencyBalanceChanged.Unsubscribe(this);
    StopCountUp();
    currencyPulseSequence.Complete();
}

Task<> HeaderUI::EnableInputSoon() {
    for (int frame = 0; frame < kFramesBeforeInput; ++frame)
        co_await NextFrame();
    SetIntractable(true);
}

Ref<Text> HeaderUI::LabelOf(CurrencyType currency) const {
    if (currency == CurrencyType::Coin) return coinCount;
    return currency == CurrencyType::Gem ? gemCount : nullptr;
}

void HeaderUI::UpdateCounters() {
    UpdateCurrencyCounter(CurrencyType::Coin);
    UpdateCurrencyCounter(CurrencyType::Gem);
}

void HeaderUI::UpdateCurrencyCounter(CurrencyType currency) {
    const Ref<Text> label = LabelOf(currency);
    if (!label || !FindHub()) return;
    const auto held = deferredCurrencyPresentations.find(currency);
    if (held == deferredCurrencyPresentations.end()) return ShowAmount(*label, Hub().GetCurrencyBalance(currency));
    if (!held->second.IsAnimating) ShowAmount(*label, held->second.DisplayAmount);
}

Task<> HeaderUI::ApplyCurrencyAnimation(int amount, CurrencyType currency) {
    if (!LabelOf(currency)) co_return;
    const int64_t balance = Hub().GetCurrencyBalance(currency);
    // Also when it is cut short, so that no counter is left half way.
    const Finally refresh(WhileAlive(this, [this] { UpdateCounters(); }));
    co_await AnimateCurrency(currency, balance - amount, balance, UIMotion::UpdateCurrencyDelay());
}

Task<> HeaderUI::AnimateCurrency(CurrencyType currency, int64_t start, int64_t target, float delay) {
    const Ref<HeaderUI> self = this;
    const Ref<Text> label = LabelOf(currency);
    StopCountUp();
    ShowAmount(*label, start);
    if (delay > 0) co_await Seconds(delay);
    if (!self || !IsActiveAndEnabled()) co_return;

    Pulse(label->GetTransform());
    StopCountUp();
    const auto show = [=](float progress) {
        ShowAmount(*label, start + std::llround(static_cast<double>(target - start) * Clamp01(progress)));
    };
    currencySequence =
        TweenUtils::To(this, [] { return 0.0f; }, show, 1, UIMotion::TrailFillDuration() * kCountUpFactor, kSoft);
    co_await WaitFor(currencySequence);
}

void HeaderUI::StopCountUp() {
    currencySequence.Stop();
}

void HeaderUI::Pulse(Ref<Transform> target) {
    currencyPulseSequence.Complete();
    const float duration = UIMotion::EnterDuration() * kPulseFactor;
    currencyPulseSequence = Sequence::Create(this, {.useUnscaledTime = true});
    currencyPulseSequence.Chain(TweenUtils::DOScale(target, kPulseScale, duration, kSoft));
    currencyPulseSequence.Chain(TweenUtils::DOScale(target, 1, duration, kSoft));
}

int64_t HeaderUI::BeginDeferredCurrencyPresentation(CurrencyType currency) {
    if (!LabelOf(currency) || !FindHub()) return 0;
    return BeginDeferredCurrencyPresentation(currency, Hub().GetCurrencyBalance(currency));
}

int64_t HeaderUI::BeginDeferredCurrencyPresentation(CurrencyType currency, int64_t displayAmount) {
    if (!LabelOf(currency)) return displayAmount;
    const DeferredCurrencyPresentation firstHold{.DisplayAmount = displayAmount};
    ++deferredCurrencyPresentations.try_emplace(currency, firstHold).first->second.ReservationCount;
    UpdateCurrencyCounter(currency);
    return displayAmount;
}

Task<> HeaderUI::CompleteDeferredCurrencyPresentation(CurrencyType currency, int64_t startAmount, int64_t targetAmount,
                                                      bool animate) {
    if (!deferredCurrencyPresentations.contains(currency)) {
        UpdateCurrencyCounter(currency);
        co_return;
    }
    deferredCurrencyPresentations[currency].IsAnimating = true;
    const Finally release(WhileAlive(this, [=, this] { ReleaseDeferredCurrencyPresentation(currency, targetAmount); }));
    if (animate && startAmount != targetAmount) co_await AnimateCurrency(currency, startAmount, targetAmount, 0);
}

void HeaderUI::ReleaseDeferredCurrencyPresentation(CurrencyType currency, int64_t targetAmount) {
    if (const auto held = deferredCurrencyPresentations.find(currency); held != deferredCurrencyPresentations.end()) {
        held->second.DisplayAmount = targetAmount;
        held->second.IsAnimating = false;
    }
    CancelDeferredCurrencyPresentation(currency);
}

void HeaderUI::CancelDeferredCurrencyPresentation(CurrencyType currency) {
    const auto held = deferredCurrencyPresentations.find(currency);
    if (held != deferredCurrencyPresentations.end() && --held->second.ReservationCount <= 0)
        deferredCurrencyPresentations.erase(held);
    UpdateCurrencyCounter(currency);
}

void HeaderUI::UpdateProfileHud() {
    profileHud->UpdateView();
}

void HeaderUI::PrepareProfileXpAnimation() {
    profileHud->PreparePendingXpAnimation();
}

Task<> HeaderUI::PlayProfileXpAnimation() {
    return profileHud->PlayPendingXpAnimation();
}

Ref<Transform> HeaderUI::XpTarget() const {
    return profileHud->XpTarget();
}

void HeaderUI::SetIntractable(bool interactable) {
    coinButton->SetInteractable(interactable);
    gemButton->SetInteractable(interactable);
    profileHud->SetInteractable(interactable);
}

bool HeaderUI::IsIntractable() const {
    return coinButton->Interactable() && gemButton->Interactable() && profileHud->IsInteractable();
}

void HeaderUI::BringToFront() {
    coinAndGemCanvas->SetOverrideSorting(true);
    coinAndGemCanvas->SetSortingOrder(FrontSortingOrder);
}

void HeaderUI::BringToNormal() {
    coinAndGemCanvas->SetOverrideSorting(false);
}

} // namespace menu
