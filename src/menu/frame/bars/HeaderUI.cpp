/*
 * Keeps the coin and gem labels in step with the balances. A balance change goes to
 * `UpdateCurrencyCounter`, which either shows the amount at once or starts a count-up with `Rise`;
 * both write through `Show`, so `shown` is what the label reads. While a counter has holds,
 * balance changes leave it alone and the presentation that took the hold moves it. Giving up the
 * last hold brings it back to the balance.
 */
#include "menu/frame/bars/HeaderUI.h"

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/bars/PlayerProfileHud.h"

namespace menu {
namespace {

constexpr CurrencyType kCounted[] = {CurrencyType::Coin, CurrencyType::Gem};
constexpr float kCountUpFactor = 1.1f;
constexpr float kPulseScale = 1.045f;
constexpr float kPulseFactor = 0.65f;
constexpr int kFramesBeforeInput = 5;
const TweenOptions kSoft{.ease = Ease::OutCubic, .useUnscaledTime = true};

} // namespace

REGISTER_COMPONENT_AS(HeaderUI, "MenuHeaderUI")

Ref<HeaderUI> HeaderUI::Find() {
    return app::NavigationManager::IsExist() ? app::NavigationManager::Instance()->HeaderUI().As<HeaderUI>() : nullptr;
}

void HeaderUI::OnEnabled() {
    DataHub::OnProfileLoaded.Subscribe(this, &HeaderUI::ShowBalances);
    DataHub::OnCurrencyBalanceChanged.Subscribe(this, &HeaderUI::UpdateCurrencyCounter);
    // Balance changes are not heard while the header is disabled, so it catches up here.
    ShowBalances();
}

void HeaderUI::OnFirstFrame() {
    BringToNormal();
    ShowBalances();
    UpdateProfileHud();
    StartRoutine(EnableInputSoon());
}

void HeaderUI::OnDisabled() {
    DataHub::OnProfileLoaded.Unsubscribe(this);
    DataHub::OnCurrencyBalanceChanged.Unsubscribe(this);
    for (auto& [currency, counter] : counters)
        counter.rise.Stop();
    currencyPulseSequence.Complete();
}

Task<> HeaderUI::EnableInputSoon() {
    for (int frame = 0; frame < kFramesBeforeInput; ++frame)
        co_await NextFrame();
    SetIntractable(true);
}

// Null marks a currency without a counter. Holds are taken only where there is a label, so a
// counter with holds can be passed to `Show`.
Ref<Text> HeaderUI::LabelOf(CurrencyType currency) const {
    if (currency == CurrencyType::Coin) return coinCount;
    return currency == CurrencyType::Gem ? gemCount : nullptr;
}

void HeaderUI::ShowBalances() {
    if (!FindHub()) return;
    for (const CurrencyType currency : kCounted) {
        if (counters[currency].holds > 0) continue;
        counters[currency].rise.Stop();
        Show(currency, Hub().GetCurrencyBalance(currency));
    }
}

void HeaderUI::UpdateCounters() {
    for (const CurrencyType currency : kCounted)
        UpdateCurrencyCounter(currency);
}

void HeaderUI::UpdateCurrencyCounter(CurrencyType currency) {
    if (!LabelOf(currency) || !FindHub()) return;
    Counter& counter = counters[currency];
    const int64_t balance = Hub().GetCurrencyBalance(currency);
    if (counter.holds > 0) return;
    // Say a rise goes to 200 and has reached 140. A balance of 250 lets it finish, and its
    // completion starts the next rise; 170 restarts it from 140 to 170; 120 is below what is shown
    // and appears at once.
    if (balance > counter.shown) {
        // A rise under way goes on, and then to the new balance; a payment changes where it ends.
        if (!counter.rise.IsAlive()) Rise(currency, balance, UIMotion::UpdateCurrencyDelay());
        if (balance < counter.riseTarget) Rise(currency, balance, 0);
        return;
    }
    counter.rise.Stop();
    Show(currency, balance);
}

void HeaderUI::Show(CurrencyType currency, int64_t amount) {
    counters[currency].shown = amount;
    LabelOf(currency)->SetText(StringHelper::FormatLocalizeNumber(amount, "N0"));
}

void HeaderUI::Rise(CurrencyType currency, int64_t target, float delay) {
    const int64_t start = counters[currency].shown;
    const auto show = [=, this](float progress) {
        // The clamp keeps the figure between start and target: from 100 to 200, a progress of 0.4
        // shows 140.
        Show(currency, start + std::llround(static_cast<double>(target - start) * Clamp01(progress)));
    };
    const float duration = UIMotion::TrailFillDuration() * kCountUpFactor;
    Sequence rise = Sequence::Create(this, {.useUnscaledTime = true})
                        .ChainDelay(delay)
                        .ChainCallback([=, this] { Pulse(LabelOf(currency)->GetTransform()); })
                        .Chain(TweenUtils::To(
                            this, [] { return 0.0f; }, show, 1, duration, kSoft))
                        .OnComplete([=, this] { UpdateCurrencyCounter(currency); });
    // Two rises must not write the same counter, so the old one stops before its handle is
    // replaced.
    counters[currency].rise.Stop();
    counters[currency].rise = rise;
    counters[currency].riseTarget = target;
}

void HeaderUI::Pulse(Ref<Transform> target) {
    // Both counters share this sequence. Completing it first brings the earlier label back to
    // scale 1 before its handle is lost.
    currencyPulseSequence.Complete();
    const float duration = UIMotion::EnterDuration() * kPulseFactor;
    currencyPulseSequence = Sequence::Create(this, {.useUnscaledTime = true});
    currencyPulseSequence.Chain(TweenUtils::DOScale(target, kPulseScale, duration, kSoft));
    currencyPulseSequence.Chain(TweenUtils::DOScale(target, 1, duration, kSoft));
}

int64_t HeaderUI::BeginDeferredCurrencyPresentation(CurrencyType currency) {
    // Without a label or a hub no hold is taken, and the result is 0.
    if (!LabelOf(currency) || !FindHub()) return 0;
    ++counters[currency].holds;
    counters[currency].rise.Stop();
    return Hub().GetCurrencyBalance(currency);
}

int64_t HeaderUI::BeginDeferredCurrencyPresentation(CurrencyType currency, int64_t displayAmount) {
    if (!LabelOf(currency)) return displayAmount;
    // Only the first hold may set the figure back; a later one would disturb the presentation in
    // progress. With 150 in the balance and 100 to display, a label at 150 goes back to 100, while
    // one still at 80 stays there.
    if (counters[currency].holds == 0) Show(currency, std::min(counters[currency].shown, displayAmount));
    BeginDeferredCurrencyPresentation(currency);
    return displayAmount;
}

Task<> HeaderUI::CompleteDeferredCurrencyPresentation(CurrencyType currency, int64_t targetAmount, bool animate) {
    // The guard gives up the hold on each way out, the early return below included, as long as the
    // header is still alive.
    const Finally release(WhileAlive(this, [=, this] { ReleaseDeferredCurrencyPresentation(currency, targetAmount); }));
    if (!animate || counters[currency].holds == 0 || targetAmount <= counters[currency].shown) co_return;
    Rise(currency, targetAmount, 0);
    // The wait reaches the header through a reference, since it may be destroyed before the rise
    // ends. A rise stopped by `OnDisabled` ends the wait too.
    co_await While([self = Ref<HeaderUI>(this), currency] { return self && self->IsRising(currency); });
}

void HeaderUI::ReleaseDeferredCurrencyPresentation(CurrencyType currency, int64_t targetAmount) {
    // Taking the larger figure keeps the label from dropping when it has already passed the
    // target.
    if (counters[currency].holds > 0) Show(currency, std::max(counters[currency].shown, targetAmount));
    CancelDeferredCurrencyPresentation(currency);
}

void HeaderUI::CancelDeferredCurrencyPresentation(CurrencyType currency) {
    if (counters[currency].holds > 0) --counters[currency].holds;
    // Changes ignored during the hold are caught up here; while other holds remain, the counter
    // stays as it is.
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

void HeaderUI::RaiseOverPopup(bool raised) {
    const Ref<HeaderUI> header = Find();
    if (!header) return;
    header->SetIntractable(!raised);
    if (raised) {
        header->BringToFront();
    } else {
        header->BringToNormal();
    }
}

} // namespace menu
