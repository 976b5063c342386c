/*
 * Carries a road from preview to its place on the board. While it is held, each refresh turns the
 * arrow, asks the rules for a verdict and passes that to the detector and the misalignment hint.
 * Placing registers the road with the path manager, which may reverse its points, and then lifts
 * and settles the segments one after another. The held event is raised with true when the preview
 * appears and with false after placing or cancelling, so listeners depend on both. Animations run
 * on unscaled time.
 */
#include "battle/roads/Road.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/RoadMisalignmentHint.h"
#include "battle/roads/RoadPlaceDetector.h"
#include "data/records/RunningBattle.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "foundation/tween/TweenUtils.h"
#include "monetization/recording/SmartLookInit.h"

namespace battle {

namespace {

constexpr float kDragRadiusPerSegment = 0.65f;
constexpr float kQuarterTurn = 90;
constexpr int kQuarterTurns = 4;
constexpr float kTileRayLength = 100;
constexpr const char* kNotConnectedReport = "road_placed_not_connected";

RunState<Event<bool>> held;
RunState<Event<>> laid;

float DistanceToOpenEnd(Vec3 position) {
    // With no path both ends of a road get this same value, and PointArrow then treats the first
    // point as the joining one.
    float nearest = std::numeric_limits<float>::max();
    for (const Path& path : PathManager::Instance()->Paths()) {
        if (!path.IsEmpty()) nearest = std::min(nearest, DistanceXZ(path.positions.back(), position));
    }
    return nearest;
}

int NextQuarter(const Transform& transform) {
    // Rounding first absorbs small angle errors: 89.9 counts as quarter 1 and gives 2, while 270
    // gives 3 + 1, which wraps to 0.
    return (RoundToInt(transform.LocalEulerAngles().y / kQuarterTurn) + 1) % kQuarterTurns;
}

} // namespace

REGISTER_COMPONENT(Road)

Event<bool>& Road::OnHeld() {
    return *held;
}

Event<>& Road::OnLaid() {
    return *laid;
}

void Road::RversePoint() {
    // Both lists turn together, because Path::Segments relies on the segments running the same way
    // as the points.
    std::ranges::reverse(points);
    std::ranges::reverse(roadObjects);
}

void Road::DeleteFirstPoint() {
    // Destroys the point's object as well. Call this before the road joins a path, which takes its
    // own copy of the points.
    points.front()->Owner()->Destroy();
    points.erase(points.begin());
}

void Road::Init() {
    BaseMisc::Init();
    misalignmentHint->Hide();
    CheckDetect();
}

float Road::DeckItemDragRadius() const {
    return kDragRadiusPerSegment * static_cast<float>(roadObjects.size());
}

bool Road::RefreshPlacementState() {
    // A placed road stays valid, and its arrow and hint are no longer touched.
    if (IsPlaced()) return true;
    PointArrow();
    const RoadRules::Verdict verdict = rules.EvaluatePlacement(*this);
    detector->UpdateDetection(verdict.isValid);
    // A valid spot passes null, which clears a hint left from the spot before.
    UpdateMisalignmentHint(verdict.isValid ? nullptr : verdict.blockedRoad);
    return verdict.isValid;
}

/// Out of the end where the enemies will come in: the other one joins the path, or is nearer to it.
void Road::PointArrow() {
    const Vec3 first = points.front()->Position();
    const Vec3 last = points.back()->Position();
    const bool joinsByLast = DistanceToOpenEnd(last) < DistanceToOpenEnd(first);
    const Vec3 outwards = joinsByLast ? first - points.at(1)->Position() : -Direction();
    roadArrowGuid->GetTransform()->SetPosition(joinsByLast ? first : last);
    roadArrowGuid->GetTransform()->SetRotation(LookRotation(WithY(outwards, 0)));
}

void Road::UpdateMisalignmentHint(Ref<Road> blockedRoad) {
    // The hint belongs to the blocked road, not to this one. It has to be hidden before another is
    // stored, or the earlier road would keep showing it.
    ClearActiveMisalignmentHint();
    if (!blockedRoad) return;
    activeMisalignmentHint = blockedRoad->misalignmentHint;
    activeMisalignmentHint->Show(blockedRoad->GetEndPoint());
}

void Road::ClearActiveMisalignmentHint() {
    if (activeMisalignmentHint) activeMisalignmentHint->Hide();
    activeMisalignmentHint = {};
}

Vec3 Road::TryQualifiedPlacing() {
    const Ref<PathManager> paths = PathManager::Instance();
    // Tries both ends at each path's free cell in four rotations, so two paths mean at most 16
    // tries. The first valid one stays. If none is valid the road rests where the last try left
    // it, and that position is returned.
    for (const Ref<Transform>& pivot : {startPivot, endPivot}) {
        for (const Path& path : paths->Paths()) {
            if (RotateAndCheck(pivot, SnapToCell(paths->GetEndFreePositionPath(path)))) return Position();
        }
    }
    return Position();
}

bool Road::RotateAndCheck(Ref<Transform> pivot, Vec3 target) {
    for (int turn = 0; turn < kQuarterTurns; ++turn) {
        // Turn first: it moves the pivot, and the shift below is measured from where the pivot is
        // then. Four failed turns bring back the starting rotation.
        GetTransform()->SetLocalEulerAngles({0, kQuarterTurn * NextQuarter(*GetTransform()), 0});
        // Shifts the whole road by what the pivot lacks: road at x = 2, pivot at 3 and target at 6
        // put the road at 5.
        SetPlacementPosition(SnapToCell(Position() + target - pivot->Position()));
        if (RefreshPlacementState()) return true;
    }
    return false;
}

void Road::AnimatedRotate(Ease, float) {
    // The passed ease and duration are ignored in favour of the road's own. Detection waits for
    // the end of the turn, when the points have reached their places.
    TurnTo(NextQuarter(*GetTransform()), roadRotationEase, roadRotationDuration, [this] { CheckDetect(); });
}

void Road::ChangeDetectorState(bool state) {
    if (state) return detector->Enable();
    detector->Disable();
    // With the detector off, no refresh may follow to hide the hint of the other road.
    ClearActiveMisalignmentHint();
}

void Road::CancelPLacement() {
    BaseMisc::CancelPLacement();
    ClearActiveMisalignmentHint();
    OnHeld()(false);
}

void Road::AnimateSpawnedPreview() {
    OnHeld()(true);
    std::vector<Ref<Transform>> parts = roadObjects;
    parts.push_back(detector->GetTransform());
    float delay = 0;
    for (const Ref<Transform>& part : parts) {
        // A tween still running would work against the new scale.
        TweenUtils::DOKill(part);
        part->SetLocalScale(Vec3(0));
        TweenUtils::DOScale(part, 1.0f, previewScaleDuration,
                            {.ease = previewScaleEase, .delay = delay, .useUnscaledTime = true});
        // With a stagger of 0.05 the third part starts at 0.1; the detector, added last, comes
        // after the segments.
        delay += previewSegmentStagger;
    }
}

Task<> Road::PlaceItem() {
    ClearActiveMisalignmentHint();
    co_await BaseMisc::PlaceItem();
    // Comes after the base placing has finished and before the laid event, so that listeners find
    // the road already registered.
    Register();
    OnLaid()();
    app::PlaySfx(EClipType::MoveTurret);
    // Only the first segment plays the impact, so a long road sounds once.
    for (size_t i = 0; i < roadObjects.size(); ++i)
        PlayRoadPlacementAnimation(roadObjects[i], placementSegmentStagger * i, i == 0);
    // The held event and the analytics wait until the last segment has settled.
    co_await RealSeconds(GetPlacementAnimationDuration());
    HandleAnalyticEvent();
    OnHeld()(false);
}

float Road::GetPlacementAnimationDuration() const {
    // The last of three segments with a stagger of 0.1 starts at 0.2. The road must have at least
    // one segment, as the size is unsigned.
    const float lastDelay = placementSegmentStagger * (roadObjects.size() - 1);
    return lastDelay + placementLiftDuration + placementSettleDuration + placementCompletionPadding;
}

void Road::PlaceItemWithoutAnimation() {
    // Set here because the base placing is not run. This way also raises no laid or held event and
    // plays no sound.
    SetIsPlaced(true);
    Register();
    for (const Ref<Transform>& segment : roadObjects) {
        HideTileUnderRoad(segment);
        segment->SetPosition(WithY(segment->Position(), endYOffset));
    }
}

void Road::Register() {
    PathManager::Instance()->AddRoads(this);
    detector->Disable();
    roadArrowGuid->SetActive(false);
}

void Road::PlayRoadPlacementAnimation(Ref<Transform> segment, float startDelay, bool playImpact) {
    // The tile goes at the top of the lift, just before the segment comes down in its place.
    const auto atTheTop = [this, segment, playImpact] {
        HideTileUnderRoad(segment);
        if (!playImpact) return;
        groundImpactEffect->Play();
        app::PlaySfx(EClipType::PlaceTurret);
    };
    Sequence::Create(this, {.useUnscaledTime = true})
        .ChainDelay(startDelay)
        .Chain(TweenUtils::DOMoveY(segment, startYOffset, placementLiftDuration, {.ease = placementLiftEase}))
        .ChainCallback(atTheTop)
        .Chain(TweenUtils::DOMoveY(segment, endYOffset, placementSettleDuration, {.ease = placementSettleEase}));
}

void Road::HideTileUnderRoad(Ref<Transform> segment) const {
    const Ray ray{segment->Position() + kUp * tileHideRaycastHeight, kDown};
    // Switches off the object that carries the hit collider. Without a hit on that layer nothing
    // changes.
    if (const auto hit = Physics::Raycast(ray, kTileRayLength, SafeLayer())) hit->collider->SetActive(false);
}

void Road::HandleAnalyticEvent() const {
    using namespace monetization;
    const bool connected = RoadRules::IsConnected(*this);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::RoadUsed,
                                         {{"IsConnected", connected ? "True" : "False"}});
    // Usage is logged for connected roads too; the reports below are only for an unconnected road
    // in a tutorial battle.
    if (connected || !IsTutorialBattle()) return;
    SmartLookInit::TrackEvent(kNotConnectedReport);
    SmartLookInit::ReportRisk(kNotConnectedReport);
}

} // namespace battle
