/*
 * Turns gestures into input injected into the headless window, and works out beforehand whether a
 * player could press a target. ReachFor rules out what is missing, hidden, disabled or invisible,
 * then FindSpot casts rays at the part that shows; the finding and tapping methods rest on that
 * answer. One-finger gestures are built from Down, MoveTo and Up, which share `position` and step
 * the game after each event. Down therefore comes first, since the other two go on from the point
 * it stored.
 */
#include "support/Finger.h"

#include "engine/core/Strings.h"
#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/Harness.h"

namespace support {

using namespace engine;
using platform::InputType;

namespace {

constexpr double kRestSeconds = 0.4;
constexpr int kMostScrollDrags = 60;
/// The share of a viewport that one drag crosses at most.
constexpr float kLongestScrollDrag = 0.6f;
/// The middle first, then further out, for a control that something covers in part.
const Vec2 kSpots[] = {{0.5f, 0.5f}, {0.2f, 0.5f}, {0.8f, 0.5f}, {0.5f, 0.2f}, {0.5f, 0.8f}, {0.02f, 0.02f}};

/// Where to press, or why not.
struct Reach {
    Vec2 point{0};
    std::string obstacle;
};

int FramesIn(double seconds) {
    // At least 1, because MoveTo and Pinch divide by it. A move of 0 seconds so jumps to its end
    // in a single frame.
    return std::max(1, RoundToInt(seconds / Harness::kFrameSeconds));
}

// Climbs from the object and drops the last name whenever an ancestor bears it, so ancestors in
// between may go unnamed: "Settings/close" also matches a "close" in a panel within "Settings".
// The object itself has to bear the last name.
bool HasPath(Ref<SceneObject> object, std::vector<std::string_view> names) {
    if (names.empty() || object->Name() != names.back()) return false;
    for (; object && !names.empty(); object = object->Parent()) {
        if (object->Name() == names.back()) names.pop_back();
    }
    return names.empty();
}

Rect VisiblePart(const RectTransform& rect) {
    Rect visible = rect.ScreenRect().Intersection(Rect::FromCorners(Vec2(0), Screen::Size()));
    // Starts at the rectangle itself, so its own mask counts too. A canvas with its own order ends
    // the climb, and masks further out no longer cut the result.
    for (const RectTransform* outer = &rect; outer; outer = outer->ParentRect().Get()) {
        if (IfEnabled(outer->Parts().mask)) visible = visible.Intersection(outer->ScreenRect());
        if (outer->Parts().canvas && outer->Parts().canvas->HasOwnOrder()) break;
    }
    return visible;
}

/// Whether a touch on `hit` does what a touch on the target is meant to.
bool Reaches(Ref<SceneObject> hit, Ref<SceneObject> target) {
    // Both have to lead to the same click handler, so a touch on a button's label counts as one on
    // the button. A target without a handler is reached only through something inside it.
    const Ref<SceneObject> receiver = PointerRouter::FindHandler<IPointerClickHandler>(target);
    if (!receiver) return hit->IsInside(target);
    return PointerRouter::FindHandler<IPointerClickHandler>(hit) == receiver;
}

bool IsFiltered(Ref<SceneObject> object) {
    for (; object; object = object->Parent()) {
        if (!PointerRouter::HandlersOn<IRaycastFilter>(object).empty()) return true;
    }
    return false;
}

/// So that there is no need to try the other spots.
bool CoversAll(Ref<SceneObject> hit, const Rect& area) {
    // An intersection can only shrink the area, so an equal size means that nothing of it is left
    // uncovered. A raycast filter on the object or above it may let touches through in places, so
    // then the other spots are still tried.
    return VisiblePart(*RectTransform::Of(hit)).Intersection(area).Size() == area.Size() && !IsFiltered(hit);
}

Reach FindSpot(const RectTransform& rect) {
    const Rect visible = VisiblePart(rect);
    // Less than a pixel either way also comes about when masks hide the target, not only beyond
    // the screen's edge.
    if (visible.width < 1 || visible.height < 1) return {{}, "is off screen"};
    std::optional<Ref<SceneObject>> inTheMiddle;
    for (const Vec2& spot : kSpots) {
        // Spots are shares of the visible part, not of the whole control: with 200 by 100 pixels
        // showing from (300, 40), the spot {0.2, 0.5} is (340, 90).
        const Vec2 point = visible.Min() + visible.Size() * spot;
        const Ref<SceneObject> hit = PointerRouter::Raycast(point);
        if (hit && Reaches(hit, rect.Owner())) return {point, ""};
        // Set by the first spot even if the ray hit nothing there, so the message speaks of the
        // middle whatever later spots hit. It also means the optional holds a value after the
        // loop.
        if (!inTheMiddle) inTheMiddle = hit;
        if (hit && CoversAll(hit, visible)) break;
    }
    const Ref<SceneObject> cover = *inTheMiddle;
    return {{}, cover ? "is covered by " + cover->Describe() : "takes no touches"};
}

Reach ReachFor(Finger::Target target) {
    // The first check that fails gives the reason, so a control both hidden and disabled is
    // reported as hidden. The null check has to lead, since the others use the rectangle.
    const Ref<RectTransform> rect = RectTransform::Of(target);
    if (!rect) return {{}, "is missing, or no part of the interface"};
    if (!rect->IsActive()) return {{}, "is hidden"};
    if (!PointerRouter::IsEnabled()) return {{}, "is out of reach while touches are switched off"};
    const Ref<Selectable> control = rect->GetComponentInParent<Selectable>();
    if (control && !(control->IsEnabled() && control->IsInteractable())) return {{}, "is disabled"};
    if (CanvasGroup::EffectOn(rect->Owner()).alpha <= 0) return {{}, "is invisible"};
    return FindSpot(*rect);
}

} // namespace

Ref<SceneObject> Finger::Find(std::string_view path) {
    const std::vector<std::string_view> names = Split(path, "/");
    Ref<SceneObject> first;
    for (const Ref<Transform>& transform : Scenes::FindAll<Transform>()) {
        if (!HasPath(transform->Owner(), names)) continue;
        if (CanPress(transform)) return transform->Owner();
        // Kept so that a caller can learn why nothing with this path can be pressed, instead of
        // only that nothing was found.
        if (!first) first = transform->Owner();
    }
    return first;
}

std::string Finger::WhyNotPressable(Target target) {
    const std::string obstacle = ReachFor(target).obstacle;
    if (obstacle.empty()) return obstacle;
    return (target ? target->Owner()->Describe() : "The target") + " " + obstacle;
}

std::vector<Ref<SceneObject>> Finger::Pressable() {
    std::vector<Ref<SceneObject>> objects;
    for (const Ref<Selectable>& control : Scenes::FindAll<Selectable>()) {
        if (CanPress(control)) objects.push_back(control->Owner());
    }
    return objects;
}

Vec2 Finger::PointOn(Target target) {
    const Reach reach = ReachFor(target);
    if (!reach.obstacle.empty()) throw CannotPress(WhyNotPressable(target));
    return reach.point;
}

void Finger::Tap(std::string_view path) {
    const Ref<SceneObject> object = Find(path);
    if (!object) throw CannotPress("Nothing called " + std::string(path) + " is shown");
    Tap(object);
}

void Finger::TapWhenReady(std::string_view path, double seconds) {
    // What is still sliding in would be gone from under the finger before it lifts.
    std::optional<Vec2> before;
    // True once two checks in a row find spots less than 2 pixels apart: at x 100, 60, 41 and 40
    // the fourth check succeeds. A check that cannot reach the target empties `before`, and the
    // comparison starts over. The path is looked up each time, so the object may appear during the
    // wait.
    const auto isAtRest = [&] {
        const Reach reach = ReachFor(Find(path));
        const std::optional<Vec2> now = reach.obstacle.empty() ? std::optional(reach.point) : std::nullopt;
        const std::optional<Vec2> previous = std::exchange(before, now);
        return now && previous && Distance(*now, *previous) < 2;
    };
    game.WaitUntil(isAtRest, seconds);
    Tap(path);
}

void Finger::ScrollTo(Target target) {
    // The search starts at the parent, so a target that is itself a scroll view is moved within
    // the one around it.
    const Ref<ScrollView> view = target->Owner()->Parent()->GetComponentInParent<ScrollView>();
    if (!view) return;
    // 1 or 0 for each axis, which keeps the drags to the directions in which the view scrolls.
    const Vec2 along(view->IsHorizontal(), view->IsVertical());
    for (int drag = 0; drag < kMostScrollDrags; ++drag) {
        const Rect window = view->Viewport()->ScreenRect();
        const Vec2 before = RectTransform::Of(target)->ScreenRect().Center();
        const Vec2 longest = window.Size() * kLongestScrollDrag;
        const Vec2 travel = glm::clamp(window.Center() - before, -longest, longest) * along;
        // Near enough once the rest is under a quarter of the longest drag. In a vertical view
        // 1000 pixels high, a target 900 below the middle takes drags of 600 and 300, if the
        // content follows the finger, and then this returns.
        if (glm::length(travel) < glm::length(longest * along) / 4) return;
        // Laid evenly around the middle, so both ends stay within the viewport: at most 0.3 of its
        // size to either side.
        Drag(window.Center() - travel / 2.0f, window.Center() + travel / 2.0f);
        game.Wait(kRestSeconds);
        // The target moved less than a quarter as far as the finger, as happens when the content
        // has reached its end. More drags would bring it no nearer.
        if (Distance(before, RectTransform::Of(target)->ScreenRect().Center()) < glm::length(travel) / 4) return;
    }
}

void Finger::Hold(Point point, double seconds) {
    Down(point);
    game.Step(FramesIn(seconds));
    Up();
}

void Finger::Drag(Point from, Point to, double seconds) {
    Down(from);
    MoveTo(to, seconds);
    game.Wait(kRestSeconds);
    Up();
}

void Finger::Swipe(Point from, Point to, double seconds) {
    Down(from);
    MoveTo(to, seconds);
    Up();
}

void Finger::Pinch(Point center, float fromDistance, float toDistance, double seconds) {
    // Both events go in before the step, so the game gets the two fingers in the same frame. Each
    // is half the distance from the center: around x 500, a pinch from 100 to 300 starts at 450
    // and 550 and ends at 350 and 650.
    const auto sendBoth = [&](InputType type, float distance) {
        Send(type, 0, center - Vec2(distance / 2, 0));
        Send(type, 1, center + Vec2(distance / 2, 0));
        game.Step();
    };
    sendBoth(InputType::FingerDown, fromDistance);
    const int frames = FramesIn(seconds);
    for (int frame = 1; frame <= frames; ++frame) {
        sendBoth(InputType::FingerMove, Lerp(fromDistance, toDistance, float(frame) / float(frames)));
    }
    sendBoth(InputType::FingerUp, toDistance);
}

void Finger::TurnWheel(Point point, float notches) {
    platform::HeadlessWindow::Of(game.Device())
        .Inject({InputType::Wheel, 0, point.x, Screen::Size().y - point.y, notches});
    game.Step();
}

void Finger::Type(std::string text) {
    platform::HeadlessWindow::Of(game.Device()).Inject({.type = InputType::Text, .text = std::move(text)});
    game.Step();
}

void Finger::PressKey(platform::Key key) {
    platform::HeadlessWindow::Of(game.Device()).Inject({.type = InputType::Key, .key = key});
    game.Step();
}

void Finger::Down(Point point) {
    position = point;
    Send(InputType::FingerDown, 0, position);
    game.Step();
}

void Finger::MoveTo(Point point, double seconds) {
    // Kept apart because `position` changes on the way, while each step is measured from the
    // start.
    const Vec2 start = position;
    const int frames = FramesIn(seconds);
    for (int frame = 1; frame <= frames; ++frame) {
        position = Lerp(start, point, float(frame) / float(frames));
        Send(InputType::FingerMove, 0, position);
        game.Step();
    }
}

void Finger::Up() {
    Send(InputType::FingerUp, 0, position);
    game.Step();
}

void Finger::Send(InputType type, int finger, Point point) {
    // The window counts y from the top and points count from the bottom: on a screen 1920 high, y
    // 500 is sent as 1420.
    platform::HeadlessWindow::Of(game.Device()).Inject({type, finger, point.x, Screen::Size().y - point.y});
}

} // namespace support
