/*
 * Turns wishes such as pressing a control or touching a point of the board into taps, holds and
 * drags that wait for the screen to come to rest. The waits step the game a few frames at a time,
 * compare positions before and after, and give up after a span of real time. Touch pans the board
 * first when the point is out of reach.
 */
#include "support/robot/BoardFinger.h"

#include "battle/GameManager.h"
#include "battle/ground/placing/IPlaclable.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "support/Harness.h"

#include <algorithm>

namespace support {

using namespace battle;

namespace {

constexpr double kPatienceSeconds = 3;
constexpr int kGlanceFrames = 4;
constexpr int kMostPans = 4;
constexpr float kRestPixels = 1;
/// In shares of the screen. Nearer the edge, a held item scrolls the board.
const Rect kEasyReach = Rect::FromCorners({0.12f, 0.15f}, {0.88f, 0.85f});
const Vec2 kPanStarts[] = {{0.5f, 0.55f}, {0.25f, 0.7f}, {0.75f, 0.7f}, {0.25f, 0.4f}, {0.75f, 0.4f}};
constexpr float kLongestPan = 0.24f;

Vec2 OnScreen(Vec3 point) {
    return Camera::Main()->WorldToScreenPoint(point);
}

bool IsInReach(Vec3 point) {
    return kEasyReach.Contains(OnScreen(point) / Screen::Size()) && !PointerRouter::IsOverInterface(OnScreen(point));
}

/// As far as can be from the held item, which a drag would carry along.
Vec2 PanStart() {
    const Ref<IPlaclable> held = GameManager::Instance()->DeckItem();
    const auto clearance = [&](Vec2 share) {
        const Vec2 point = share * Screen::Size();
        // Below any real clearance, so a covered start is taken only when all of them are covered.
        // With nothing held the free ones tie at 0, and the first wins.
        if (PointerRouter::IsOverInterface(point)) return -1.0f;
        return held ? Distance(point, OnScreen(held->Position())) : 0;
    };
    return std::ranges::max(kPanStarts, {}, clearance) * Screen::Size();
}

} // namespace

bool BoardFinger::Press(Finger::Target control) {
    const Ref<RectTransform> rect = RectTransform::Of(control);
    // A control without a rectangle skips the loop and counts as not pressed.
    for (const double end = Time::RealNow() + kPatienceSeconds; rect && Time::RealNow() < end;) {
        const Vec2 before = rect->ScreenRect().Center();
        game.Step(kGlanceFrames);
        // The tap needs both: the control can be pressed, and it moved by no more than a pixel
        // during the glance.
        if (!Finger::CanPress(control) || Distance(before, rect->ScreenRect().Center()) > kRestPixels) continue;
        finger.Tap(control);
        return true;
    }
    return false;
}

bool BoardFinger::Press(std::string_view path) {
    // A reference into the cache, so a control found below is kept for later calls, while an empty
    // entry is searched for again.
    Ref<SceneObject>& control = controls[std::string(path)];
    for (const double end = Time::RealNow() + kPatienceSeconds; !control && Time::RealNow() < end;) {
        game.Step(kGlanceFrames);
        control = Finger::Find(path);
    }
    return Press(control);
}

bool BoardFinger::Touch(Vec3 point, double seconds) {
    if (!BringIntoView(point)) return false;
    finger.Hold(OnScreen(point), seconds);
    return true;
}

bool BoardFinger::BringIntoView(Vec3 point) {
    WaitForCamera();
    for (int pan = 0; pan < kMostPans && !IsInReach(point); ++pan) {
        PanTowards(point);
        WaitForCamera();
    }
    // Less strict than IsInReach: a point at 0.95 of the width still counts after the last pan, as
    // the board may not scroll further.
    const bool isOnScreen = Rect::FromCorners(Vec2(0), Screen::Size()).Contains(OnScreen(point));
    return isOnScreen && !PointerRouter::IsOverInterface(OnScreen(point));
}

void BoardFinger::WaitForCamera() {
    for (const double end = Time::RealNow() + kPatienceSeconds; Time::RealNow() < end;) {
        // The board's origin stands for the camera: its place on the screen shifts when the camera
        // moves.
        const Vec2 before = OnScreen(Vec3(0));
        game.Step(kGlanceFrames);
        if (Distance(before, OnScreen(Vec3(0))) < kRestPixels) return;
    }
}

void BoardFinger::PanTowards(Vec3 point) {
    const Vec2 longest = Screen::Size() * kLongestPan;
    const Vec2 start = PanStart();
    // The board follows the finger, so the drag is the way from the point to the centre. On a
    // width of 1000, a point at 900 asks for -400 and gets -240. The limit keeps the finger on the
    // screen even from a start at 0.25.
    finger.Drag(start, start + glm::clamp(Screen::Size() / 2.0f - OnScreen(point), -longest, longest));
}

} // namespace support
