/*
 * Handles a plate that raises the range of the tower above it. While it is moved, SetTurret
 * follows the tower it would serve and draws two circles, the present range and the raised one.
 * Placing plays the drop, looks for the tower once more and then applies the modifier. The stat
 * depends on the tower, so the checks, the circles and the final change all ask RangeStatOf.
 * TryQualifiedPlacing finds the starting spot, preferring tiles beside a road near the middle of
 * the view.
 */
#include "battle/turrets/items/ExtraRange.h"

#include "app/sound/SoundManager.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/detectors/ExtraRangePlacableDetector.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "data/AppData.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace battle {

namespace {

constexpr float kProbeHeight = 3;
constexpr float kProbeLength = 100;

bool IsAdjacentToRoad(Vec3 position, const std::vector<Vec3>& roads) {
    return std::ranges::any_of(roads, [cell = CellOf(position)](Vec3 road) {
        const Vec2i step = glm::abs(CellOf(road) - cell);
        // Exactly one step along one axis: (1, 0) is adjacent, while the diagonal (1, 1) gives 2
        // and the road's own cell 0.
        return step.x + step.y == 1;
    });
}

} // namespace

REGISTER_COMPONENT(ExtraRange)

Ref<ExtraRange> ExtraRange::FindUnder(Vec3 position) {
    // The ray asks for one layer alone, so colliders on other layers above the plate do not stop
    // it.
    const auto hit =
        Physics::Raycast({WithY(position, kProbeHeight), kDown}, kProbeLength, LayerMask::Of({"ExtraRange"}));
    return hit ? hit->collider->GetComponent<ExtraRange>() : Ref<ExtraRange>();
}

void ExtraRange::Init() {
    BaseMisc::Init();
    placableDetector->InitWithLayer(safeLayer);
    // Read before any circle is drawn, since the raised range is computed from it.
    statModifier = AppData::Instance()->extraRange->rangeModifier;
    view->SetLocalPosition(defaulLocalPosition + defaulLocalOffset);
    HideCircles();
}

bool ExtraRange::CanPlace() {
    return placableDetector->DetectCanPlace();
}

std::string_view ExtraRange::Refusal() const {
    return placableDetector->Refusal();
}

StatTypes ExtraRange::RangeStatOf(const BaseTurret& tower) const {
    return tower.TurretType() == TurretType::Mortar ? statTypeMortar : statType;
}

bool ExtraRange::Accepts(TurretType type) const {
    return std::ranges::count(nonAcceptableTypes, type) == 0;
}

// Accepts an empty reference and answers no. A tower whose modified stats already list its range
// stat is refused, so the bonus does not stack.
bool ExtraRange::CanAttachTo(Ref<BaseTurret> tower) const {
    return tower && Accepts(tower->TurretType()) &&
           std::ranges::count(tower->ModifiedStats(), RangeStatOf(*tower)) == 0;
}

float ExtraRange::GetCurrentTurretRange(const BaseTurret& tower) const {
    return tower.StatValueOf(RangeStatOf(tower));
}

float ExtraRange::GetNextLevelTurretRange(const BaseTurret& tower) const {
    return Operation::ApplyOperation(GetCurrentTurretRange(tower), statModifier, OperationType::Percent);
}

void ExtraRange::SetTurret(Ref<BaseTurret> tower) {
    // Without this, setting the same tower again would subscribe a second time and redraw the
    // circles.
    if (tower == selectedTurret) return;
    // Otherwise the removal of a tower that is no longer selected would still call back here.
    if (selectedTurret) selectedTurret->DeletedTurret.Unsubscribe(this);
    selectedTurret = tower;
    if (!tower) return HideCircles();
    tower->DeletedTurret.Subscribe(this, &ExtraRange::OnRemoveSelectedTurret);
    UpdateRangeVisuals();
}

void ExtraRange::UpdateRangeVisuals() {
    // RangeModifier is added after the percentage, so it is the same flat amount in both circles
    // and is not scaled itself.
    SetRadiusState(true, GetCurrentTurretRange(*selectedTurret) + BaseTurret::RangeModifier(), false);
    SetRadiusState(true, GetNextLevelTurretRange(*selectedTurret) + BaseTurret::RangeModifier(), true);
}

void ExtraRange::SetRadiusState(bool show, float radius, bool isExtra) {
    // A zero radius is ignored when showing but let through when hiding, because HideCircles
    // passes 0.
    if (!show || radius != 0) rangeRadius->ActiveRadius(show, radius, isExtra);
}

void ExtraRange::HideCircles() {
    SetRadiusState(false, 0, false);
    SetRadiusState(false, 0, true);
}

Vec3 ExtraRange::GetCameraCenterOnBoard() const {
    const Ref<Camera> camera = MainCamera();
    if (!camera) return Position();
    const Ray ray = camera->ViewportPointToRay(Vec2(0.5f));
    const bool looksDown = ray.direction.y < 0 && !Approximately(ray.direction.y, 0);
    // A ray that does not fall, or starts below the ground, has no ground point ahead; the spot
    // under the camera stands in.
    if (!looksDown || ray.origin.y < 0) return WithY(camera->GetTransform()->Position(), 0);
    // Solves for height 0: from a height of 10 with a direction of -0.5 in y, the ground lies 20
    // along the ray.
    return ray.PointAt(-ray.origin.y / ray.direction.y);
}

Vec3 ExtraRange::TryQualifiedPlacing() {
    const Vec3 center = GetCameraCenterOnBoard();
    const std::vector<Vec3> roads = NearestFirst(RoadCells(), center);
    std::vector<Vec3> tiles;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
        if (tile && tile->IsActive()) tiles.push_back(WithY(tile->Position(), 0));
    }
    tiles = NearestFirst(std::move(tiles), center);
    // A stable partition keeps the order by distance within both groups. If the nearest tile has
    // no road beside it but the second and third do, the order becomes second, third, first.
    std::ranges::stable_partition(tiles, [&](Vec3 tile) { return IsAdjacentToRoad(tile, roads); });
    // If no tile will do, the plate goes to the nearest road cell instead of staying on the last
    // tile tried. The sorting of the roads serves this line; the adjacency test does not need it.
    if (!TryPlaceOnAvailableTile(tiles) && !roads.empty()) SetPlacementPosition(roads.front());
    return Position();
}

bool ExtraRange::TryPlaceOnAvailableTile(const std::vector<Vec3>& tiles) {
    for (const Vec3& tile : tiles) {
        SetPlacementPosition(tile);
        // The check without visual updates runs for the tiles in turn, the full one just for the
        // first that passes. Its answer is final, and no later tile is tried.
        if (placableDetector->CanPlaceWithoutVisualUpdates()) return CanPlace();
    }
    return false;
}

Task<> ExtraRange::PlaceItem() {
    co_await BaseMisc::PlaceItem();
    co_await PlaceAnimationAsync();
    // When a saved run is put back, the tower may have arrived only meanwhile.
    if (const Ref<BaseTurret> above = placableDetector->CheckIfOnTurret(); CanAttachTo(above)) SetTurret(above);
    // SetTurret may just have drawn the circles again after the animation hid them.
    HideCircles();
    // Asked again after the waiting: the tower may be gone by now, or its range may have been
    // raised meanwhile.
    if (!CanAttachTo(selectedTurret)) co_return;
    selectedTurret->ModifyStatExtraRange(RangeStatOf(*selectedTurret), statModifier);
    selectedTurret->ActiveRangeRadius(false, 0);
}

Task<> ExtraRange::PlaceAnimationAsync() {
    // PlaceItem still asks the detector for the tower after this, so CheckIfOnTurret has to work
    // while it is inactive.
    placableDetector->SetActive(false);
    HideCircles();
    // The drop starts from the height of the offset alone; its sideways part, which Init had
    // applied, is left out. The callback reads selectedTurret when it runs, hence the test there.
    co_await placement.Play(view, defaulLocalPosition + kUp * defaulLocalOffset.y, defaulLocalPosition, [this] {
        if (placingParticle) placingParticle->Play();
        app::PlaySfx(EClipType::ExtraRangePlace);
        if (selectedTurret) selectedTurret->PlayExtraRangeAnimation();
    });
}

} // namespace battle
