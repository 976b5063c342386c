#pragma once

#include "engine/core/Task.h"
#include "tutorial/menu/FocusStyle.h"
#include "tutorial/menu/StepContext.h"

namespace engine {
class Button;
}

namespace tutorial {

class MenuTutorialManager;

/// Plays the steps of one run of a tutorial: it brings the screen about, waits for the button to come to rest, points
/// it out and waits for the player. A step that cannot be shown throws `TutorialAbortException`.
class TutorialContext {
public:
    static constexpr double TargetTimeoutSeconds = 12;
    static constexpr double ContextTimeoutSeconds = 12;
    static constexpr double TargetStabilityTimeoutSeconds = 1.25;
    static constexpr int StableTargetFrames = 3;
    static constexpr float StablePositionEpsilon = 0.5f;
    static constexpr float StableSizeEpsilon = 0.5f;
    static constexpr double InterStepCooldownSeconds = 0.2;

    using Action = std::function<void()>;
    /// Empty while there is no button. It is asked every frame, and may prepare the screen.
    using Locator = std::function<Ref<Button>()>;
    /// Hooks `fire` to whatever ends the step, and returns what unhooks it.
    using Attach = std::function<Action(Ref<Button> button, Action fire)>;

    explicit TutorialContext(Ref<MenuTutorialManager> manager) : manager(manager) {}

    /// `onPresented` runs the first time that the button is shown.
    Task<> FocusUntilClick(Locator locator, StepContext context, FocusStyle style, Action onPresented = {});
    Task<bool> FocusUntilSignal(Locator locator, StepContext context, Attach attach, FocusStyle style,
                                Action onPresented = {});
    /// The same for a button of a popup. False when the popup is not open, or no longer.
    Task<bool> FocusInPopup(Locator locator, app::UIScreenName popup, FocusStyle style, Action onPresented = {});
    /// Has the player tap the tab of that page. False, at once, when the page is open: its tab takes no taps then.
    Task<bool> FocusTab(Locator tab, int page, FocusStyle style = {});
    /// Brings the context about. False when the popup that it needs is not open.
    Task<bool> EnsureContext(StepContext context);
    /// Lets the player answer popups, and nothing else, for as long as there are any.
    Task<> WaitForPopups();

    /// The attach of a plain click.
    static Action AttachToClick(Ref<Button> button, Action fire);
    static float PresentSettleSeconds();
    /// Until the pager has arrived, and then that much longer.
    static Task<> WaitForPresentationSettle(float seconds);
    /// False when the time ran out first.
    static Task<bool> WaitFor(std::function<bool()> condition, double seconds = TargetTimeoutSeconds);
    /// From a menu that hides it, such as the chapter list.
    static void ReturnToPager();

private:
    /// Empty when the context or the button was lost on the way.
    Task<Ref<Button>> PrepareTarget(Locator locator, StepContext context);
    static void DriveToPage(int page);
    /// Also ends when the context is lost.
    static Task<> WaitForTarget(Locator locator, StepContext context);
    static Task<Ref<Button>> WaitForStableTarget(Locator locator, StepContext context);
    static Ref<Button> GetUsableTarget(const Locator& locator);

    Ref<MenuTutorialManager> manager;
};

} // namespace tutorial
