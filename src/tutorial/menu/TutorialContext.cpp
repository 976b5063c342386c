/*
 * Carries out the steps of a tutorial: each brings up the right page or popup, waits for the
 * target button to appear and lie still, points it out, and waits for its signal. FocusUntilSignal
 * is the loop behind the other focus methods; it starts over whenever the context or the button is
 * lost. Locators are asked anew in each frame, because views can be rebuilt while a step waits.
 * Touches stay blocked between steps, and a step that cannot go on throws, which ends the tutorial
 * in the manager.
 */
#include "tutorial/menu/TutorialContext.h"

#include "engine/core/Waits.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "tutorial/menu/MenuTutorialManager.h"

namespace tutorial {
namespace {

using app::NavigationManager;
using menu::MainMenuUIMenu;

constexpr float kPageSettleSeconds = 0.05f;
/// A popup follows the tap that asks for it at once, if it comes at all.
constexpr double kPopupOpeningSeconds = 1;

/// Where a button lay in one frame.
struct Sample {
    Ref<Button> button;
    Vec3 position{0};
    Vec2 size{0};

    static Sample Of(Ref<Button> button) {
        if (!button) return {};
        // Layout changes that are still pending must be applied first, or the position and size
        // would be out of date.
        Canvas::ForceUpdateCanvases();
        const Ref<RectTransform> rect = RectTransform::Of(button);
        return {button, rect->Position(), rect->Size()};
    }

    bool Matches(const Sample& other) const {
        // An empty sample matches nothing, not even another empty one, so a missing button never
        // counts as stable.
        return button && button == other.button &&
               glm::distance(position, other.position) <= TutorialContext::StablePositionEpsilon &&
               glm::distance(size, other.size) <= TutorialContext::StableSizeEpsilon;
    }
};

} // namespace

Task<> TutorialContext::FocusUntilClick(Locator locator, StepContext context, FocusStyle style, Action onPresented) {
    // The result is dropped, so a caller that must know whether a required popup opened should use
    // FocusInPopup.
    co_await FocusUntilSignal(std::move(locator), context, AttachToClick, style, std::move(onPresented));
}

Task<bool> TutorialContext::FocusInPopup(Locator locator, app::UIScreenName popup, FocusStyle style,
                                         Action onPresented) {
    return FocusUntilSignal(std::move(locator), StepContext::Popup(popup), AttachToClick, style,
                            std::move(onPresented));
}

Task<bool> TutorialContext::FocusUntilSignal(Locator locator, StepContext context, Attach attach, FocusStyle style,
                                             Action onPresented) {
    // The copy inside the action raises the same flag that the loop reads here.
    const Signal fired;
    // The gate shuts within the click, so that a second tap cannot act.
    const Action fire = [fired, manager = manager] {
        fired.Raise();
        manager->BlockInput();
    };
    while (!fired.IsRaised()) {
        if (!co_await EnsureContext(context)) co_return false;
        const Ref<Button> button = co_await PrepareTarget(locator, context);
        // The context was lost or the button vanished while it was being prepared, so the step
        // begins again.
        if (!button) continue;
        manager->FocusTarget(button, style);
        // Runs once for the whole step, however often the target has to be presented again.
        if (onPresented) std::exchange(onPresented, {})();
        do {
            // Anew in every frame, since a view that is refreshed drops its button's listeners.
            const Finally detach(attach(button, fire));
            co_await NextFrame();
        } while (!fired.IsRaised() && context.IsContextValid() && button && GetUsableTarget(locator) == button);
    }
    // The action has already blocked the touches, and they stay blocked through this pause.
    co_await RealSeconds(InterStepCooldownSeconds);
    co_return true;
}

Task<bool> TutorialContext::FocusTab(Locator tab, int page, FocusStyle style) {
    // False means that no tap was needed. True means that the tab was tapped, not that its page
    // has arrived.
    if (MainMenuUIMenu::Instance()->GetCurrentPage() == page) co_return false;
    co_await FocusUntilClick(std::move(tab), StepContext::MainMenu(), style);
    co_return true;
}

TutorialContext::Action TutorialContext::AttachToClick(Ref<Button> button, Action fire) {
    // The manager serves as the key of the subscription, so the same one is needed to remove it.
    const Ref<MenuTutorialManager> owner = MenuTutorialManager::Instance();
    button->onClick.Subscribe(&*owner, std::move(fire));
    return [button, owner] {
        // Either object may be destroyed while the listener is attached, and then there is nothing
        // to remove.
        if (button && owner) button->onClick.Unsubscribe(&*owner);
    };
}

Task<Ref<Button>> TutorialContext::PrepareTarget(Locator locator, StepContext context) {
    manager->BlockInput();
    // A popup gets the time of its entrance motion, a page only a short pause once it has stopped
    // snapping.
    co_await WaitForPresentationSettle(context.requiredPopup ? PresentSettleSeconds() : kPageSettleSeconds);
    co_await WaitForTarget(locator, context);
    const Ref<Button> button = co_await WaitForStableTarget(locator, context);
    // Empty tells FocusUntilSignal to restore the context and try again.
    co_return context.IsContextValid() ? button : Ref<Button>();
}

Task<bool> TutorialContext::EnsureContext(StepContext context) {
    // A popup in the way also ends the wait. The loop then goes round and waits for it to close
    // without a limit, so the time a player spends in it does not count towards the timeout.
    const auto hasChanged = [context] { return context.IsContextValid() || context.IsPopupInTheWay(); };
    while (!context.IsContextValid()) {
        manager->SuspendPresentation();
        co_await While([context] { return context.IsPopupInTheWay(); });
        // In Drive mode the page is opened for the player, who stays locked out. In Guide mode a
        // tutorial that leaves navigation free gives the menu back, so that the player can go
        // there.
        if (context.requiredPage && context.navMode == TutorialNavMode::Drive)
            DriveToPage(*context.requiredPage);
        else if (!context.requiredPopup && !manager->CurrentTutorial()->LocksNavigation())
            manager->RestoreMenuChrome();
        if (co_await WaitFor(hasChanged, context.requiredPopup ? kPopupOpeningSeconds : ContextTimeoutSeconds))
            continue;
        // A popup that does not open within a second is an outcome for the caller to handle; a
        // page that cannot be reached ends the tutorial.
        if (context.requiredPopup) co_return false;
        throw TutorialAbortException("Required context never became valid (page unreachable or locked).");
    }
    co_return true;
}

void TutorialContext::DriveToPage(int page) {
    ReturnToPager();
    const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance();
    if (pager->GetCurrentPage() != page) pager->ChangePage(page);
}

Task<> TutorialContext::WaitForPopups() {
    manager->SuspendPresentation();
    // A popup that opens only in the next frame is still waited for.
    co_await NextFrame();
    co_await While([] { return NavigationManager::Instance()->IsOpenAnyPopup(); });
    manager->BlockInput();
}

Task<> TutorialContext::WaitForTarget(Locator locator, StepContext context) {
    // Losing the context also ends the wait, without an exception, and PrepareTarget then returns
    // empty. Only a target that stays missing on the right screen aborts the tutorial.
    const auto isDecided = [&] { return !context.IsContextValid() || GetUsableTarget(locator); };
    if (!co_await WaitFor(isDecided)) throw TutorialAbortException("Tutorial target button never resolved.");
}

// Waits until the button has matched its previous sample for enough frames in a row. Any jump, or
// a different button, sets the count back to 0. Frames are compared with their neighbours, not
// with the first, so a drift within the limits still counts as still.
Task<Ref<Button>> TutorialContext::WaitForStableTarget(Locator locator, StepContext context) {
    const double deadline = Time::RealNow() + TargetStabilityTimeoutSeconds;
    Sample previous;
    int stableFrames = 0;
    while (context.IsContextValid()) {
        const Sample sample = Sample::Of(GetUsableTarget(locator));
        stableFrames = sample.Matches(previous) ? stableFrames + 1 : 0;
        // After the deadline the latest button is taken even if it still moves; it may also be
        // empty.
        if (stableFrames >= StableTargetFrames || Time::RealNow() > deadline) co_return sample.button;
        previous = sample;
        co_await NextFrame();
    }
    co_return Ref<Button>();
}

Ref<Button> TutorialContext::GetUsableTarget(const Locator& locator) {
    try {
        const Ref<Button> button = locator();
        // Its own switch: the tabs' group is off until a tab is focused.
        return button && button->IsActive() && button->Interactable() ? button : Ref<Button>();
    } catch (const std::exception&) { // Whatever the button belongs to is not there yet, or no more.
        return {};
    }
}

float TutorialContext::PresentSettleSeconds() {
    return UIMotion::EnterDuration() + UIMotion::MicroDuration();
}

Task<> TutorialContext::WaitForPresentationSettle(float seconds) {
    const auto hasArrived = [] { return !MainMenuUIMenu::Instance()->IsPageSnapping(); };
    // The result is ignored: a page that is still snapping at the timeout delays the step but does
    // not stop it.
    co_await WaitFor(hasArrived, ContextTimeoutSeconds);
    co_await RealSeconds(seconds);
    co_await NextFrame();
}

Task<bool> TutorialContext::WaitFor(std::function<bool()> condition, double seconds) {
    const double deadline = Time::RealNow() + seconds;
    // The condition is tested before the deadline, so one that already holds costs no frame, and
    // one that comes true in the last frame still wins.
    while (!condition()) {
        if (Time::RealNow() > deadline) co_return false;
        co_await NextFrame();
    }
    co_return true;
}

void TutorialContext::ReturnToPager() {
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    // Showing the menu is skipped if it is already open, so this can be called before every page
    // change.
    if (!navigation->IsOpen(app::UIScreenName::MainMenu)) navigation->ShowMenu(app::UIScreenName::MainMenu);
}

} // namespace tutorial
