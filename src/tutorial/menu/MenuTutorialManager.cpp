/*
 * Picks the first tutorial in the list that is pending and can run, runs it, and checks again when
 * it ends, until none is left and the menu is handed back. Control goes from Init through
 * CheckForTutorialAsync and EnterTargetTutorial to either RunContextFlow or the tutorial's own
 * EnterTutorial, and comes back through EndTutorial. The reference to the current tutorial is what
 * marks one as active, so it is set before a tutorial starts and cleared before the next check.
 * Touches and the hand are left to the input lock and the presenter.
 */
#include "tutorial/menu/MenuTutorialManager.h"

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "engine/core/Waits.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/ads/AdManager.h"
#include "tutorial/menu/MenuInputLock.h"
#include "tutorial/menu/TargetPresenter.h"
#include "tutorial/menu/TutorialContext.h"

#include <fmt/format.h>

namespace tutorial {
namespace {

using app::NavigationManager;

bool IsBlocked() {
    const auto ads = monetization::AdManager::Instance();
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    return (ads && ads->IsShownigAd()) || navigation->IsOpenAnyPopup() || navigation->IsShowLoading();
}

} // namespace

REGISTER_COMPONENT(MenuTutorialManager)

void MenuTutorialManager::HoldMenuIfTutorialPending() {
    if (!IsTutorialActive() && IsAnyPending()) HoldMenuForTutorial();
}

void MenuTutorialManager::Init(std::function<void()> onFinishTask) {
    _onFinishTask = std::move(onFinishTask);
    presenter->Hide();
    if (showTutorial == ETutorialType::None) return CheckForTutorial();
    EnterTargetTutorial(showTutorial);
    // With no tutorial of that type in the list nothing has started, so the menu must be given
    // back here.
    if (!IsTutorialActive()) RestoreMenuChrome();
}

Ref<BaseTutorial> MenuTutorialManager::FindTutorial(ETutorialType type) const {
    for (const Ref<BaseTutorial>& tutorial : tutorials) {
        if (tutorial->TutorialType() == type) return tutorial;
    }
    return {};
}

bool MenuTutorialManager::IsTutorialPassed(ETutorialType type) const {
    const Ref<BaseTutorial> tutorial = FindTutorial(type);
    return tutorial && tutorial->IsDone();
}

bool MenuTutorialManager::IsCompleted(const std::string& key) {
    return CurrentProfile().IsTutorialCompleted(key);
}

bool MenuTutorialManager::IsPending(Ref<BaseTutorial> tutorial) const {
    // An aborted tutorial stays out for as long as this component lives, though the profile does
    // not list it as done.
    return !tutorial->IsDone() && !_abortedThisSession.contains(tutorial->TutorialType());
}

bool MenuTutorialManager::IsAnyPending() const {
    return std::ranges::any_of(tutorials, [this](const auto& tutorial) { return IsPending(tutorial); });
}

void MenuTutorialManager::CheckForTutorial() {
    Start(CheckForTutorialAsync());
}

Task<> MenuTutorialManager::CheckForTutorialAsync() {
    // With nothing pending there is no reason to wait, so the finish callback runs even behind an
    // open popup.
    if (IsAnyPending()) co_await WaitWhileBlocked();
    for (const Ref<BaseTutorial>& tutorial : tutorials) {
        if (IsPending(tutorial) && tutorial->CanExecute()) co_return EnterTargetTutorial(tutorial->TutorialType());
    }
    RestoreMenuChrome();
    // Taken out before the call, since this check runs again after later tutorials and must not
    // report twice.
    if (const auto onFinish = std::exchange(_onFinishTask, {})) onFinish();
}

// Holds the menu for at most 20 seconds, but waits for as long as it is blocked. A popup open for
// 15 seconds keeps the menu held throughout; one open for 30 gives navigation back after 20, and
// the check goes on after 30. On the early return the menu is still held, and the caller either
// starts a tutorial or restores it.
Task<> MenuTutorialManager::WaitWhileBlocked() {
    HoldMenuForTutorial();
    const double deadline = Time::RealNow() + BlockedHoldTimeoutSeconds;
    co_await While([deadline] { return IsBlocked() && Time::RealNow() <= deadline; });
    if (!IsBlocked()) co_return;
    RestoreMenuChrome();
    co_await While(IsBlocked);
}

void MenuTutorialManager::EnterTargetTutorial(ETutorialType type) {
    if (IsTutorialActive()) return;
    currentTutorial = FindTutorial(type);
    if (!currentTutorial) return;
    hasGuided = true;

    if (currentTutorial->LocksNavigation()) {
        input->LockNavigation();
        BlockInput();
        TutorialContext::ReturnToPager();
    } else {
        // The check may have held the menu while it waited, and this tutorial needs it free.
        RestoreMenuChrome();
    }
    if (currentTutorial->UsesContextFlow()) {
        contextFlow = Start(RunContextFlow(currentTutorial));
    } else {
        currentTutorial->EnterTutorial();
    }
}

Task<> MenuTutorialManager::RunContextFlow(Ref<BaseTutorial> tutorial) {
    try {
        TutorialContext context(this);
        co_await tutorial->RunAsync(context);
    } catch (TutorialLapsed) {
        // Neither marked nor barred, so the next check can start it again if its CanExecute still
        // holds.
        co_return EndTutorial();
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("[MenuTutorial] '{}' aborted: {}", tutorial->TutorialType(), error.what()));
        // Must come before EndTutorial, whose check could otherwise start the failing tutorial
        // again at once.
        _abortedThisSession.insert(tutorial->TutorialType());
        co_return EndTutorial();
    }
    // Outside the try, so that an exception from the completion itself is not taken for an aborted
    // step.
    FinishTutorial();
}

void MenuTutorialManager::FinishTutorial() {
    if (!currentTutorial) return;
    // Marked before EndTutorial, so that the check there passes over it and moves on to the next
    // one.
    currentTutorial->MarkCompleted();
    currentTutorial->FinishTutorial();
    EndTutorial();
}

void MenuTutorialManager::AbortCurrent() {
    if (!currentTutorial) return;
    // Left running, its steps would go on to complete whichever tutorial comes next.
    contextFlow.Cancel();
    currentTutorial->FinishTutorial();
    EndTutorial();
}

void MenuTutorialManager::GoOn() {
    if (!IsTutorialActive()) CheckForTutorial();
}

void MenuTutorialManager::EndTutorial() {
    // Cleared first, because EnterTargetTutorial refuses to start anything while a tutorial is
    // active.
    currentTutorial = {};
    RestoreMenuChrome();
    CheckForTutorial();
}

void MenuTutorialManager::PointAt(Ref<Button> button) {
    FocusTarget(button, {.exclusive = false});
}

void MenuTutorialManager::FocusTarget(Ref<Button> target, const FocusStyle& style) {
    // The button swells with the taps only in the chest tutorial. PointAt can also come here with
    // no tutorial running, hence the test.
    presenter->Show(target, style, currentTutorial && currentTutorial->TutorialType() == ETutorialType::Chest);
    if (style.exclusive) return input->AllowOnly(RectTransform::Of(target));
    // Opens the gate only; a navigation lock that is held stays in force.
    input->FreeTouches();
}

Ref<Button> MenuTutorialManager::PointedAt() const {
    return presenter->PointedAt();
}

bool MenuTutorialManager::IsAllowedTarget(Ref<RectTransform> rect) const {
    const Ref<Button> target = PointedAt();
    if (!IsTutorialActive() || !rect || !target) return false;
    // Either may contain the other: a label inside the button passes, and so does a panel around
    // it.
    return rect->Owner()->IsInside(target->Owner()) || target->Owner()->IsInside(rect->Owner());
}

void MenuTutorialManager::HoldMenuForTutorial() {
    input->LockNavigation();
    SuspendPresentation();
}

void MenuTutorialManager::BlockInput() {
    presenter->Hide();
    input->BlockTouches(false);
}

void MenuTutorialManager::SuspendPresentation() {
    presenter->Hide();
    input->BlockTouches(true);
}

void MenuTutorialManager::RestoreMenuChrome() {
    presenter->Hide();
    input->FreeTouches();
    input->UnlockNavigation();
}

} // namespace tutorial
