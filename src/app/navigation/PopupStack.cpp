#include "app/navigation/PopupStack.h"

#include "app/navigation/PopupBackTint.h"
#include "app/sound/SoundManager.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

#include <algorithm>

namespace app {
namespace {

constexpr float PopupHiddenScale = 0;
constexpr float kOpenDurationFactor = 1.2f;
constexpr float kWatchdogGraceSeconds = 0.15f;
constexpr float kCollapsedSqrScale = 0.01f;

Ref<Transform> AnimationTarget(const UIPopup& popup) {
    const Ref<Transform> target = popup.PopupAnimationTarget();
    return target ? target : popup.GetTransform();
}

void SetTakesInput(UIPopup& popup, bool takesInput) {
    popup.PopupCanvasGroup()->SetInteractable(takesInput);
    popup.PopupCanvasGroup()->SetBlocksRaycasts(takesInput);
}

Task<> RunExitCallback(std::function<Task<>()> onExitAsync) {
    try {
        if (onExitAsync) co_await onExitAsync();
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[NavigationManager] Popup exit callback failed: {}", error.what()));
    }
}

} // namespace

REGISTER_COMPONENT(PopupStack)

void PopupStack::OnCreated() {
    popupBackTint->OnClick().Subscribe(this, [this] { CloseTop(); });
}

void PopupStack::OnFrame() {
    if (Input::PointerReleased()) lastReleaseFrame = Time::Frame();
    if (popupList.empty()) return;
    const EntryPtr top = popupList.back();
    if (top->state == State::Opening && Time::Now(Clock::Seen) >= top->openingDeadline) FinishOpening(top);
}

std::vector<Ref<UIPopup>> PopupStack::Popups() const {
    std::vector<Ref<UIPopup>> popups;
    for (const EntryPtr& entry : popupList)
        popups.push_back(entry->popup);
    return popups;
}

PopupStack::EntryPtr PopupStack::Find(Ref<UIPopup> popup) const {
    const auto found = std::ranges::find_if(popupList, [&](const EntryPtr& entry) { return entry->popup == popup; });
    return found == popupList.end() ? nullptr : *found;
}

void PopupStack::Add(Ref<UIPopup> popup, ScreenDataPtr data, PopupMode mode) {
    if (!IsDefined(mode)) throw std::out_of_range("mode");

    // A popup on its way out ends that close first, so that the close cannot take the new content with it.
    if (const EntryPtr listed = Find(popup); listed && listed->state >= State::Closing) Remove(listed);
    popupBackTint->Show();

    const EntryPtr listed = Find(popup);
    if (listed && IsTop(listed) && popup->IsActive() && listed->state != State::Waiting) {
        const bool collapsed = SqrLength(AnimationTarget(*popup)->LocalScale()) < kCollapsedSqrScale;
        if (collapsed && !listed->animation.IsAlive()) ActivateAnimation(listed);
        return;
    }
    if (listed && mode == PopupMode::Queue) return;

    const EntryPtr entry = listed ? listed : std::make_shared<Entry>(popup);
    entry->data = std::move(data);
    // What a tap opens may need a frame to get ready.
    entry->isExpected |= Input::PointerReleased() || Time::Frame() == lastReleaseFrame + 1;
    if (mode == PopupMode::Queue)
        Enqueue(entry);
    else
        Push(entry, mode);
    OnChanged();
}

void PopupStack::Push(EntryPtr entry, PopupMode mode) {
    std::erase(popupList, entry);
    if (!popupList.empty()) {
        if (mode == PopupMode::ForceShow && !isClosingPopup)
            Cover(popupList.back());
        else
            SetTakesInput(*popupList.back()->popup, false);
    }
    popupList.push_back(entry);
    Present(entry);
}

void PopupStack::Enqueue(EntryPtr entry) {
    popupList.insert(popupList.begin(), entry);
    entry->popup->SetActive(false);
    if (IsTop(entry)) Present(entry);
}

void PopupStack::Cover(EntryPtr entry) {
    entry->state = State::Waiting;
    DeActivateAnimation(*entry);
    entry->animation.OnComplete(entry->popup, [popup = entry->popup] { popup->SetActive(false); });
}

void PopupStack::Present(EntryPtr entry) {
    entry->animation.Stop();
    entry->state = State::Opening;
    entry->popup->SetActive(true);
    PlaceAboveTint(*entry);
    RunGuarded(entry->popup, [&] { entry->popup->Show(entry->data); });
    // Its own Show may already have closed or covered it.
    if (entry->state == State::Opening) ActivateAnimation(entry);
}

void PopupStack::RevealTop() {
    if (popupList.empty()) {
        popupBackTint->FadeOut();
        return;
    }
    const EntryPtr top = popupList.back();
    if (top->state == State::Waiting || !top->popup->IsActive()) {
        Present(top);
        return;
    }
    PlaceAboveTint(*top);
    // One that was shown during the close takes input once it is open, as any other.
    if (top->state != State::Opening) GiveInput(*top);
}

void PopupStack::PlaceAboveTint(const Entry& entry) {
    const Ref<SceneObject> popup = entry.popup->Owner();
    if (popup->Parent() == popupBackTint->Owner()->Parent()) popupBackTint->Owner()->SetAsLastSibling();
    popup->SetAsLastSibling();
}

void PopupStack::ActivateAnimation(EntryPtr entry) {
    UIPopup& popup = *entry->popup;
    entry->animation.Stop();
    TweenUtils::DOKill(popup.Owner());
    popup.PopupCanvasGroup()->SetAlpha(1);
    popup.PopupCanvasGroup()->SetInteractable(true);
    popup.PopupCanvasGroup()->SetBlocksRaycasts(false);
    popupBackTint->SetInteractive(false);
    popupBackTint->Rest();

    const float duration = UIMotion::PopupEnterDuration() * kOpenDurationFactor;
    entry->state = State::Opening;
    const float grace = entry->isExpected ? kWatchdogGraceSeconds : UIMotion::kUnaskedTouchDelay;
    entry->openingDeadline = Time::Now(Clock::Seen) + duration + grace;
    AnimationTarget(popup)->SetLocalScale(Vec3(PopupHiddenScale));
    entry->animation = TweenUtils::DOScale(AnimationTarget(popup), Vec3(1), duration,
                                           {.ease = UIMotion::PopupOpenEasing(), .useUnscaledTime = true});
    if (std::exchange(entry->isExpected, true))
        entry->animation.OnComplete(this, [this, entry] { FinishOpening(entry); });
}

void PopupStack::FinishOpening(EntryPtr entry) {
    if (entry->state != State::Opening) return;
    entry->state = State::Open;
    entry->animation.Stop();
    AnimationTarget(*entry->popup)->SetLocalScale(Vec3(1));
    if (IsTop(entry) && entry->popup->IsActive()) GiveInput(*entry);
}

void PopupStack::DeActivateAnimation(Entry& entry) {
    UIPopup& popup = *entry.popup;
    std::exchange(entry.animation, {}).Stop();
    if (!popup.IsActive()) return;
    TweenUtils::DOKill(popup.Owner());
    SetTakesInput(popup, false);
    popupBackTint->SetInteractive(false);
    entry.animation = TweenUtils::DOScale(AnimationTarget(popup), Vec3(PopupHiddenScale), UIMotion::PopupExitDuration(),
                                          {.ease = UIMotion::PopupCloseEasing(), .useUnscaledTime = true});
}

void PopupStack::GiveInput(const Entry& entry) {
    SetTakesInput(*entry.popup, true);
    popupBackTint->SetInteractive(true);
}

TaskHandle PopupStack::CloseTop() {
    return isClosingPopup || popupList.empty() ? TaskHandle() : Start(RunCloseTop());
}

TaskHandle PopupStack::CloseAll() {
    if (isClosingPopup) return {};
    if (!popupList.empty()) return Start(RunCloseAll());
    popupBackTint->FadeOut();
    return {};
}

Task<> PopupStack::RunCloseTop() {
    const EntryPtr entry = popupList.back();
    BeginClose();
    PlaySfx(EClipType::BackBtn);
    entry->state = State::Closing;
    co_await RunExitCallback(entry->popup->onExitAsync);
    if (entry->state == State::Closing) {
        DeActivateAnimation(*entry);
        co_await WaitFor(entry->animation);
        Remove(entry);
    }
    OnChanged();
    EndClose();
    co_await NextFrame();
}

Task<> PopupStack::RunCloseAll() {
    const std::vector<EntryPtr> closing = popupList;
    BeginClose();
    for (const EntryPtr& entry : closing) {
        entry->state = State::Closing;
        DeActivateAnimation(*entry);
    }
    for (const EntryPtr& entry : closing) {
        if (!entry->animation.IsAlive()) Remove(entry);
    }
    for (const EntryPtr& entry : closing) {
        co_await WaitFor(entry->animation);
        Remove(entry);
    }
    OnChanged();
    EndClose();
    co_await NextFrame();
}

void PopupStack::BeginClose() {
    isClosingPopup = true;
    popupBackTint->SetInteractive(false);
}

void PopupStack::EndClose() {
    isClosingPopup = false;
    RevealTop();
}

void PopupStack::Remove(EntryPtr entry) {
    // Hide may show the same popup again, which comes back here for the entry that is still listed.
    if (std::exchange(entry->state, State::Closed) != State::Closed) {
        entry->animation.Stop();
        RunGuarded(entry->popup, [&] { entry->popup->Hide(); });
    }
    const bool wasListed = std::erase(popupList, entry) > 0;
    if (wasListed && entry->popup) entry->popup->SetActive(false);
}

} // namespace app
