#include "menu/frame/pager/MainMenuUIMenu.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/dialogs/SplashView.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/ArtPreparation.h"
#include "engine/animation/TemplateStage.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {
namespace {

constexpr std::array<float, MainMenuUIMenu::MaxPages> kStripPositions = {1619, 539, -541, -1619};
constexpr float kPageWidth = 1080;
constexpr float kArrivedDistance = 0.1f;
constexpr float kSplashSeconds = 0.5f;
constexpr float kReferenceDpi = 160;
constexpr float kMaxThresholdScale = 3;
/// The drag intensity is per second at this frame time. With the true one, a slow device would run ahead of the finger.
constexpr float kDragFrameSeconds = 1.0f / 60;

int PageAt(float stripX) {
    if (stripX > kPageWidth) return kShopPage;
    if (stripX > 0) return kCollectionPage;
    return stripX > -kPageWidth ? kBattlePage : kSkillPage;
}

void PrepareFilms() {
    const Ref<SceneObject> player = Prefab("app/VideoPlayer").Instantiate();
    player->GetComponent<TemplateStage>()->Rehearse(Prefab("demos/ShaderSample"));
    player->Destroy();
}

/// Also of the pages and popups that no object of the scene shows yet.
void PrepareArt() {
    ArtPreparation::BeginScene();
    ArtPreparation::QueueWork(PrepareFilms);
    ArtPreparation::QueueScene();
    ArtPreparation::QueueFolders(
        {"ui", "menu", "icons", "badges", "collection", "milestones", "shop", "seasonpass", "spinner", "skills"});
    for (const Asset<ChapterConfig>& chapter : AppData::Instance()->gameLevelResources->chapterConfig)
        ArtPreparation::Queue(chapter->icon);
    for (const auto& tower : AppData::Instance()->turrets)
        ArtPreparation::Queue(tower->blueprintSprite);
}

} // namespace

REGISTER_COMPONENT(MainMenuUIMenu)

void MainMenuUIMenu::OnFirstFrame() {
    Start(StartMenu());
}

Task<> MainMenuUIMenu::StartMenu() {
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    if (const Ref<app::SplashView> splash = navigation->ShowSplash(true)) splash->SetProgress(1);
    tabManager->InitView();
    PrepareArt();
    co_await Seconds(kSplashSeconds);

    navigation->ShowLoading(false);
    navigation->ShowSplash(false);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::SplashEnd, {{"location", "MainMenu"}});
    MainSceneHandler::Instance()->Boot();
}

void MainMenuUIMenu::OnDestroyed() {
    QuestDataCollector::SetShopOpen(false);
}

void MainMenuUIMenu::OnFrame() {
    if (!CanScroll() || IsCovered()) return CancelDrag();
    if (Input::PointerPressed()) return BeginDrag(Input::PointerPosition());
    if (pointer == Pointer::Idle) return;
    if (Input::PointerReleased() || !Input::PointerHeld()) return ReleaseDrag();
    Drag(Input::PointerPosition());
}

bool MainMenuUIMenu::IsCovered() const {
    if (app::NavigationManager::Instance()->IsOpenAnyPopup()) return true;
    const bool isTouching = Input::PointerPressed() || pointer != Pointer::Idle;
    const Ref<SceneObject> touched = isTouching ? PointerRouter::Raycast(Input::PointerPosition()) : nullptr;
    return touched && !touched->IsInside(Owner()->Parent());
}

void MainMenuUIMenu::OnAppFocus(bool hasFocus) {
    if (!hasFocus) CancelDrag();
}

void MainMenuUIMenu::BeginDrag(Vec2 position) {
    CancelDrag();
    pointer = Pointer::Down;
    _dragStartPos = _lastPointerPos = position;
    _velocityX = 0;
    _lastDragTime = Time::RealNow();
}

void MainMenuUIMenu::Drag(Vec2 position) {
    const float elapsed = static_cast<float>(Time::RealNow() - _lastDragTime);
    const float toTheRight = position.x - _lastPointerPos.x;
    const float dx = scrollContent->IsMirrored() ? -toTheRight : toTheRight;
    if (pointer == Pointer::Down) {
        if (!IsPageDrag(position - _dragStartPos)) return;
        ConfirmDrag();
    } else {
        const float shift = dx / Canvas::ScreenScale() * dragIntensity * kDragFrameSeconds;
        scrollContent->SetAnchoredPosition(scrollContent->AnchoredPosition() + Vec2(shift, 0));
    }
    if (elapsed > 0) _velocityX = dx / elapsed; // Also at once, for the finger may be gone in the next frame.
    _lastPointerPos = position;
    _lastDragTime = Time::RealNow();
}

bool MainMenuUIMenu::IsPageDrag(Vec2 travel) const {
    const float threshold = dragStartThreshold * std::clamp(Screen::Dpi() / kReferenceDpi, 1.0f, kMaxThresholdScale);
    return glm::length(travel) >= threshold && std::abs(travel.y) <= std::abs(travel.x);
}

void MainMenuUIMenu::ConfirmDrag() {
    pointer = Pointer::Dragging;
    tabManager->PrepareAllScreensForDrag();
    _snapTween.Stop();
    // This also takes the finger away from a list that it had begun to scroll.
    PointerRouter::CancelPresses();
    PointerRouter::SetSelected({});
    canvas->SetReceivesTouches(false);
}

bool MainMenuUIMenu::EndDrag() {
    if (std::exchange(pointer, Pointer::Idle) != Pointer::Dragging) return false;
    canvas->SetReceivesTouches(true);
    return true;
}

void MainMenuUIMenu::ReleaseDrag() {
    if (!EndDrag()) return;
    const bool isFlick = std::abs(_velocityX) > fastSwipeVelocity;
    ChangePage(isFlick ? FlickTarget() : PageAt(scrollContent->AnchoredPosition().x));
}

void MainMenuUIMenu::CancelDrag() {
    if (EndDrag()) ChangePage(_currentPage);
}

int MainMenuUIMenu::FlickTarget() const {
    const int pages = std::clamp(RoundToInt(std::abs(_velocityX) / fastSwipeVelocity), 1, maxFastPages);
    return std::clamp(_velocityX > 0 ? _currentPage - pages : _currentPage + pages, 0, MaxPages - 1);
}

void MainMenuUIMenu::MoveToPage(int page, bool notifyOnComplete) {
    if (page < 0 || page >= MaxPages) return;
    const int fromPage = std::exchange(_currentPage, page);
    QuestDataCollector::SetShopOpen(page == kShopPage);
    const Vec2 target(kStripPositions[page], 0);
    const bool hasArrived = glm::distance(scrollContent->AnchoredPosition(), target) < kArrivedDistance;
    if (!hasArrived && _snapTween.IsAlive() && pendingNotifyPage == page) return;

    const bool notifyLater = notifyOnComplete && !hasArrived;
    _snapTween.Stop();
    pendingNotifyPage = notifyLater ? std::optional(page) : std::nullopt;
    tabManager->PrepareScreensForTransition(fromPage, page);
    onPageChangeStarted(page);

    if (hasArrived) {
        scrollContent->SetAnchoredPosition(target);
    } else {
        const Easing easing = useUIMotionConfig ? UIMotion::MoveEasing() : Easing(easeType);
        _snapTween = TweenUtils::DOAnchorPos(scrollContent, target, SnapSeconds(notifyOnComplete),
                                             {.ease = easing, .useUnscaledTime = true});
        _snapTween.OnComplete(this, [this, page] { OnSnapComplete(page); });
    }
    if (!notifyLater) onPageChange(page);
}

float MainMenuUIMenu::SnapSeconds(bool notifyOnComplete) const {
    if (!useUIMotionConfig) return notifyOnComplete ? tabClickSnapDuration : snapDuration;
    return notifyOnComplete ? UIMotion::MoveDuration() : UIMotion::PageSnapDuration();
}

void MainMenuUIMenu::OnSnapComplete(int page) {
    if (std::exchange(pendingNotifyPage, std::nullopt) == page) {
        onPageChange(page);
    } else {
        tabManager->KeepOnlyScreenForPage(page);
    }
}

} // namespace menu
