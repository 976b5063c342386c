#include "battle/ui/popups/PopupPose.h"

#include "battle/GameManager.h"
#include "battle/camera/CameraController.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace battle {

namespace {

// In viewport units: clear of the margins, the header above and the buttons below.
const Vec2 kFreeMin{0.034f, 0.14f};
const Vec2 kFreeMax{0.966f, 0.88f};
/// The buttons at the upper left reach down to here, and so far into the view.
const Vec2 kSideButtons{0.15f, 0.77f};
constexpr Rect kInSight{-0.05f, 0, 1.1f, 1.3f};
/// How far a popup can be pushed down before it touches its subject, in world units.
constexpr float kAir = 0.2f;
/// A world unit in the canvas's units, on a phone that shows the whole of the widest board.
constexpr float kSmallestUnit = 75;

Vec2 ShiftInto(Vec2 freeMin, Vec2 low, Vec2 high) {
    return glm::max(freeMin - low, Vec2(0)) + glm::min(kFreeMax - high, Vec2(0));
}

struct Room {
    bool above, below;
};

Room FindRoom(float foot, const RectTransform& body, PopupStance stance, float viewportPerUnit) {
    const float height = body.Size().y * stance.openScale;
    const float top = (body.LocalPosition().y + body.GetRect().Max().y) * stance.openScale;
    return {.above = foot + (top - kAir) * viewportPerUnit <= kFreeMax.y,
            .below = foot - (stance.subjectDepth + height) * viewportPerUnit >= kFreeMin.y};
}

} // namespace

void FaceCameraAndStayInView(Transform& root, const RectTransform& body, PopupStance stance) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    root.SetRotation(LookRotation(camera->GetTransform()->Forward()));
    root.SetLocalPosition(Vec3(0));
    const Vec3 foot = camera->WorldToViewportPoint(root.Position());
    if (!kInSight.Contains(foot)) return;

    const std::array<Vec3, 4> corners = body.WorldCorners();
    const Vec2 low = camera->WorldToViewportPoint(corners[0]);
    const Vec2 high = camera->WorldToViewportPoint(corners[2]);
    Vec2 shift = ShiftInto(kFreeMin, low, high);
    const float viewportPerUnit = 1 / (2 * camera->orthographicSize);
    const Room room = FindRoom(foot.y, body, stance, viewportPerUnit);
    if (!room.above && room.below)
        shift.y = std::min(foot.y - stance.subjectDepth * viewportPerUnit, kFreeMax.y) - high.y;
    if (high.y + shift.y > kSideButtons.y) shift.x = ShiftInto(kSideButtons, low, high).x;
    root.SetPosition(camera->ViewportToWorldPoint(foot + Vec3(shift, 0)));
}

bool HasRoomInView(Vec3 foot, const RectTransform& body, PopupStance stance) {
    const Ref<CameraController> board = GameManager::Instance()->CameraController();
    const Vec2 screen = Screen::Size();
    const float unit = board->PixelsPerUnitAhead();
    const Vec2 place = board->ScreenPointAhead(foot) / screen;
    const bool isLegible = unit >= kSmallestUnit * Canvas::ScreenScale();
    const bool isWideEnough = body.Size().x * stance.openScale * unit <= (kFreeMax.x - kFreeMin.x) * screen.x;
    const Room room = FindRoom(place.y, body, stance, unit / screen.y);
    const Vec2 subject = place - Vec2(0, stance.subjectDepth * unit / screen.y);
    return isLegible && isWideEnough && Rect{0, 0, 1, 1}.Contains(subject) && (room.above || room.below);
}

} // namespace battle
