#pragma once

#include "engine/tween/Tween.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Canvas;
class RectTransform;
} // namespace engine

namespace menu {

class TabManager;

/// The pager: one strip of four pages that follows a sideways drag and settles on a page. When the scene starts, it
/// builds the pages behind the splash and then starts the boot.
class MainMenuUIMenu : public app::UIMenu {
public:
    static constexpr int MaxPages = 4;

    Event<int> onPageChangeStarted;
    /// Never raised for a snap that was stopped on its way.
    Event<int> onPageChange;

    /// Empty outside the menu.
    static Ref<MainMenuUIMenu> Instance() { return instance; }
    app::UIScreenName Name() const override { return app::UIScreenName::MainMenu; }

    /// `onPageChange` is raised when the strip has arrived.
    void ChangePage(int page) { MoveToPage(page, true); }
    void ChangePageImmediateNotify(int page) { MoveToPage(page, false); }
    int GetCurrentPage() const { return _currentPage; }
    bool IsPageSnapping() const { return _snapTween.IsAlive(); }

    bool CanScroll() const { return enableSwipeNavigation && canScroll && isScrollActive; }
    /// Two independent switches; a swipe needs both on.
    void SetScroll(bool value) { canScroll = value; }
    void ActiveScroll(bool value) { isScrollActive = value; }

    void OnBound() override { instance = this; }
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnFrame() override;
    void OnDisabled() override { CancelDrag(); }
    void OnAppFocus(bool hasFocus) override;

private:
    enum class Pointer { Idle, Down, Dragging };

    Task<> StartMenu();
    /// Whether a popup is open, or the finger is on something that is no part of the menu, such as a question.
    bool IsCovered() const;
    void BeginDrag(Vec2 position);
    void Drag(Vec2 position);
    bool IsPageDrag(Vec2 travel) const;
    void ConfirmDrag();
    /// Whether the strip was being dragged.
    bool EndDrag();
    void ReleaseDrag();
    void CancelDrag();
    int FlickTarget() const;
    void MoveToPage(int page, bool notifyOnComplete);
    float SnapSeconds(bool notifyOnComplete) const;
    void OnSnapComplete(int page);

    static inline Ref<MainMenuUIMenu> instance;

    Ref<TabManager> tabManager;
    Ref<RectTransform> scrollContent;
    Ref<Canvas> canvas;
    /// Multiplied by the frame's time, so the strip keeps up with the finger at this many frames a second.
    float dragIntensity = 60;
    float dragStartThreshold = 10;
    bool enableSwipeNavigation = true;
    float fastSwipeVelocity = 1200;
    int maxFastPages = 1;
    /// Without the shared motion presets, the three fields below time a snap.
    bool useUIMotionConfig = true;
    Ease easeType = Ease::OutQuart;
    float snapDuration = UIMotion::PageSnapDuration();
    float tabClickSnapDuration = UIMotion::MoveDuration();
    FIELDS(tabManager, scrollContent, canvas, dragIntensity, dragStartThreshold, enableSwipeNavigation,
           fastSwipeVelocity, maxFastPages, useUIMotionConfig, easeType, snapDuration, tabClickSnapDuration)

    bool canScroll = true;
    bool isScrollActive = true;
    int _currentPage = kBattlePage;
    std::optional<int> pendingNotifyPage;
    Tween _snapTween;
    Pointer pointer = Pointer::Idle;
    Vec2 _dragStartPos{0};
    Vec2 _lastPointerPos{0};
    double _lastDragTime = 0;
    float _velocityX = 0;
};

} // namespace menu
