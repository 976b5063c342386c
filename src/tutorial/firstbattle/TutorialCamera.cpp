/*
 * Moves the battle camera for the tutorial in two ways. On request it applies the framing of a
 * step, or a supplemental one, and can go back to the pose it left. On its own, once the view has
 * been at rest for a while, it checks each frame whether the world points that the hand shows lie
 * in the open part of the screen, and reframes them if not. The two kinds of framing keep separate
 * snapshots, while the rest check relies on the pose and time stored by the frame before.
 */
#include "tutorial/firstbattle/TutorialCamera.h"

#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/camera/CameraService.h"
#include "battle/hall/MainHall.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Registry.h"
#include "tutorial/firstbattle/TutorialHand.h"

namespace tutorial {

using namespace battle;

namespace {

/// The part of the screen, in shares, that lies above the guide, and leaves room for the coming wave's panel.
constexpr Rect kOpenView{0.07f, 0.26f, 0.86f, 0.48f};
/// Beyond this size of the view, a cell is too small for a finger.
constexpr float kFarthestView = 10;
// Absorbs rounding, so that a view already brought to the fitting size is not framed again and
// again.
constexpr float kSizeTolerance = 0.01f;
/// The air around what was brought back.
constexpr float kClearance = 1.05f;
/// Longer than a hand takes from one stroke over the board to the next.
constexpr double kRestSeconds = 0.6;
/// What the camera moves in a frame while it only settles.
constexpr float kSettling = 0.003f;
constexpr CameraTransition kReturn{0.4f, Ease::InOutCubic};

Ref<CameraController> GetCameraController() {
    return GameManager::IsExist() ? GameManager::Instance()->CameraController() : nullptr;
}

// Passes a missing object on as a missing target, for which `Apply` has a substitute.
Ref<Transform> TransformOf(Ref<engine::SceneNode> node) {
    return node ? node->GetTransform() : nullptr;
}

/// The least rectangle around the points, in shares of the screen.
Rect Spread(const std::vector<Vec3>& points) {
    // The corners start inside out, so the first point sets both. An empty list would leave them
    // that way, which is why `OnFrame` asks for a framing only when there are points.
    Vec2 least(std::numeric_limits<float>::max()), most(std::numeric_limits<float>::lowest());
    for (const Vec3& point : points) {
        const Vec2 place = Vec2(Camera::Main()->WorldToScreenPoint(point)) / Screen::Size();
        least = glm::min(least, place);
        most = glm::max(most, place);
    }
    return Rect::FromCorners(least, most);
}

Vec3 GroundAt(Vec2 place) {
    const Ray ray = Camera::Main()->ScreenPointToRay(place * Screen::Size());
    // Follows the ray to height 0. From height 10 with a direction of -0.5 in y, the quotient is
    // -20, so the point lies 20 lengths along the ray. The ray must not run level, or this divides
    // by zero.
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

/// The framing that shows them all in the open view, unless they are there already.
std::optional<CameraComposition> FindFraming(const std::vector<Vec3>& points) {
    const Rect spread = Spread(points);
    const float size = Camera::Main()->orthographicSize;
    // How much of the open view the points fill on each axis; above 1 they do not fit at the
    // present size.
    const Vec2 crowding = spread.Size() / kOpenView.Size();
    const float smallest = size * std::max(crowding.x, crowding.y) * kClearance;
    // Keeps the present size if it lies between the least that fits and the farthest allowed. At
    // size 8, points twice as wide as the open view need 8 * 2 * 1.05 = 16.8, and the upper limit
    // gives way to that. At size 12, points that fill half of it need 6.3, so the view comes in to
    // 10.
    const float fitting = std::clamp(size, smallest, std::max(smallest, kFarthestView));
    const bool isInView = kOpenView.Contains(spread.Min()) && kOpenView.Contains(spread.Max());
    // Points in view are still reframed when the camera is too far out for a finger to hit a cell.
    if (isInView && size <= fitting + kSizeTolerance) return std::nullopt;
    // Offsets the focus so that the points land in the middle of the open view, not of the screen.
    // The offset is in shares of the new view, and the quotient turns it into shares of the
    // present one, which `GroundAt` reads.
    const Vec2 middle = spread.Center() - (kOpenView.Center() - 0.5f) * (fitting / size);
    return CameraComposition::FocusPoint(GroundAt(middle), fitting);
}

} // namespace

REGISTER_COMPONENT(TutorialCamera)

void TutorialCamera::OnCreated() {
    hand = GetComponent<TutorialHand>();
}

void TutorialCamera::ApplySupplementalCameraComposition(const TutorialCameraCompositionSettings& settings,
                                                        Ref<Transform> target) {
    // Closes the earlier supplemental framing while its settings and snapshot are still there,
    // then starts from an empty one.
    Leave(_activeSupplementalCameraComposition, true);
    _activeSupplementalCameraComposition.settings = settings;
    Apply(_activeSupplementalCameraComposition, target);
}

void TutorialCamera::ZoomOutOnceForExtraFieldSelection() const {
    const Ref<CameraController> camera = GetCameraController();
    if (!camera) return;
    // Adds to the size of the moment and records nothing to go back to: with the default amount, a
    // view of 6.5 is asked to go to 7.25.
    camera->ZoomOnTarget(camera->CaptureComposition().OrthographicSize + Config().extraFieldSelectionZoomOutAmount);
}

void TutorialCamera::OnFrame() {
    const Ref<CameraController> camera = GetCameraController();
    // The rest check runs before the hand's points are looked at, so its pose and clock stay
    // current even while the hand shows nothing.
    if (!camera || !HasComeToRest(*camera)) return;
    const std::vector<Vec3> points = hand->WorldPoints();
    const std::optional<CameraComposition> framing = points.empty() ? std::nullopt : FindFraming(points);
    if (!framing) return;

    // Or the camera would still run after the item that was let go.
    const Ref<GameManager> game = GameManager::Instance();
    if (game->CameraService().State() == ECameraState::TurretDragging) game->UnlockCamera();
    camera->ApplyComposition(*framing, kReturn);
    // The return counts as a stir too. It starts slowly, and without this its first frames could
    // pass for rest and start the same move over.
    lastStir = Time::RealNow();
}

// Compares the pose with that of the previous call, so it has to run once a frame. If the last
// touch or movement was at 10 s, it turns true at 10.6 s.
bool TutorialCamera::HasComeToRest(const CameraController& camera) {
    const CameraCompositionSnapshot pose = camera.CaptureComposition();
    const bool moved = Distance(pose.Position, lastPose.Position) > kSettling ||
                       std::abs(pose.OrthographicSize - lastPose.OrthographicSize) > kSettling;
    if (moved || Input::TouchCount() > 0) lastStir = Time::RealNow();
    lastPose = pose;
    return Time::RealNow() - lastStir >= kRestSeconds;
}

void TutorialCamera::Apply(Framing& framing, Ref<Transform> stepTarget) const {
    const TutorialCameraCompositionSettings& settings = framing.settings;
    const Ref<CameraController> camera = GetCameraController();
    if (!settings.enabled || !camera) return;

    // Taken before the new composition goes out, or the way back would lead to the step's own
    // view. Disabled settings return earlier and leave no snapshot, so leaving them moves nothing.
    if (settings.restoreOnExit) framing.snapshot = camera->CaptureComposition();
    const Ref<Transform> target = FindTarget(settings.targetSource, stepTarget);
    const Vec3 point = target ? target->Position() : settings.fixedWorldPosition;
    camera->ApplyComposition(settings.CreateComposition(point), settings.Transition());
}

void TutorialCamera::Leave(Framing& framing, bool restoreCamera) {
    // Empties the framing whether or not the camera goes back, so a second exit finds no snapshot
    // and does nothing.
    const Framing left = std::exchange(framing, {});
    if (!restoreCamera || !left.snapshot) return;
    if (const Ref<CameraController> camera = GetCameraController())
        camera->ApplyComposition(left.snapshot->ToComposition(), left.settings.Transition());
}

Ref<Transform> TutorialCamera::FindTarget(TutorialCameraTargetSource source, Ref<Transform> stepTarget) const {
    switch (source) {
    case TutorialCameraTargetSource::StepTarget:
        return stepTarget;
    case TutorialCameraTargetSource::MainHall:
        return TransformOf(LevelManager::Instance()->MainHall());
    case TutorialCameraTargetSource::CurrentPlacingItem:
        return TransformOf(TurretManager::Instance()->currentPlacingTurret);
    case TutorialCameraTargetSource::MachineGun:
        return machineGun;
    default:
        // Fixed positions and the whole map have no object; `Apply` then uses the fixed world
        // position.
        return {};
    }
}

} // namespace tutorial
