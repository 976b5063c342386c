#pragma once

#include "menu/frame/MenuGuide.h"
#include "tutorial/menu/BaseTutorial.h"
#include "tutorial/menu/FocusStyle.h"

#include <set>

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace tutorial {

class MenuInputLock;
class TargetPresenter;

/// Runs the menu's tutorials that are due, one after another, and holds the menu still while one is pending.
class MenuTutorialManager : public menu::MenuGuide {
public:
    static constexpr double BlockedHoldTimeoutSeconds = 20;

    static Ref<MenuTutorialManager> Instance() { return MenuGuide::Instance().As<MenuTutorialManager>(); }

    void HoldMenuIfTutorialPending() override;
    void Init(std::function<void()> onFinishTask) override;
    void ForceInit() { Init({}); }
    void EnterTargetTutorial(ETutorialType type);
    /// The one way in which a tutorial completes.
    void FinishTutorial();
    /// Leaves it unmarked, so it starts afresh if it is still due.
    void AbortCurrent();
    /// Starts what has become due, unless a tutorial runs.
    void GoOn();

    bool IsTutorialActive() const override { return static_cast<bool>(currentTutorial); }
    bool HasGuided() const override { return hasGuided; }
    Ref<BaseTutorial> CurrentTutorial() const { return currentTutorial; }
    bool IsTutorialPassed(ETutorialType type) const;
    static bool IsCompleted(const std::string& key);
    const std::vector<Ref<BaseTutorial>>& GetTutorials() const { return tutorials; }

    void FocusTarget(Ref<Button> target, const FocusStyle& style);
    /// Empty unless the hand can be seen.
    Ref<Button> PointedAt() const;
    bool IsAllowedTarget(Ref<RectTransform> rect) const override;
    void PointAt(Ref<Button> button) override;

    // Each of these takes the hand and the dimmer away.
    void BlockInput();
    /// Popups stay usable.
    void SuspendPresentation();
    void RestoreMenuChrome();

    void OnCreated() override { Instance(); }

private:
    Ref<BaseTutorial> FindTutorial(ETutorialType type) const;
    bool IsPending(Ref<BaseTutorial> tutorial) const;
    bool IsAnyPending() const;
    void HoldMenuForTutorial();
    void CheckForTutorial();
    Task<> CheckForTutorialAsync();
    Task<> WaitWhileBlocked();
    Task<> RunContextFlow(Ref<BaseTutorial> tutorial);
    void EndTutorial();

    Ref<MenuInputLock> input;
    Ref<TargetPresenter> presenter;
    /// In order of priority.
    std::vector<Ref<BaseTutorial>> tutorials;
    /// For trying one out: `Init` starts it whether it is due or not.
    ETutorialType showTutorial = ETutorialType::None;
    FIELDS(input, presenter, tutorials, showTutorial)

    std::set<ETutorialType> _abortedThisSession;
    std::function<void()> _onFinishTask;
    Ref<BaseTutorial> currentTutorial;
    bool hasGuided = false;
    TaskHandle contextFlow;
};

} // namespace tutorial
