#include "battle/turrets/items/detectors/ExtraRangePlacableDetector.h"

#include "battle/GameUI.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

void ShowRefusal(Ref<BaseTurret> refusing) {
    const Ref<GameUI> screen = GameUI::Instance();
    if (!screen) return;
    if (!refusing) return screen->HideCannotPlacePanel();
    screen->SetCannotPlacePosition(refusing->Position());
    screen->ShowCannotPlacePanel();
}

} // namespace

REGISTER_COMPONENT(ExtraRangePlacableDetector)

void ExtraRangePlacableDetector::OnFrame() {
    if (!extraRange->IsPlaced()) DetectCanPlace();
}

void ExtraRangePlacableDetector::OnDestroyed() {
    if (!extraRange || extraRange->IsPlaced()) return;
    ResetPreviousTurret();
    if (GameUI::IsExist()) ShowRefusal({});
}

Ref<BaseTurret> ExtraRangePlacableDetector::CheckIfOnTurret() const {
    const auto hit = Physics::Raycast({RayStart(), kDown}, rayDistance, safeLayer);
    return hit ? hit->collider->GetComponent<BaseTurret>() : Ref<BaseTurret>();
}

bool ExtraRangePlacableDetector::CanPlaceWithoutVisualUpdates() {
    const Ref<BaseTurret> tower = CheckIfOnTurret();
    return tower ? extraRange->CanAttachTo(tower) : Refusal().empty();
}

bool ExtraRangePlacableDetector::DetectCanPlace() {
    const Ref<BaseTurret> tower = CheckIfOnTurret();
    const bool state = CanPlaceWithoutVisualUpdates();
    Hover(state ? tower : Ref<BaseTurret>());
    ShowRefusal(state ? Ref<BaseTurret>() : tower);
    UpdateVisuals(state);
    return state;
}

std::string_view ExtraRangePlacableDetector::Refusal() const {
    return CheckIfOnTurret() ? Refusals::TowerRange : PlacementChecker::Refusal();
}

void ExtraRangePlacableDetector::Hover(Ref<BaseTurret> tower) {
    extraRange->SetTurret(tower);
    if (tower == previousTurret) return;
    ResetPreviousTurret();
    previousTurret = tower;
    if (tower) MoveModel(*tower, turretHoverHeight);
}

void ExtraRangePlacableDetector::ResetPreviousTurret() {
    if (previousTurret) MoveModel(*previousTurret, 0);
    previousTurret = {};
}

void ExtraRangePlacableDetector::MoveModel(const BaseTurret& tower, float height) const {
    TweenUtils::DOLocalMoveY(tower.View(), height, turretHoverDuration,
                             {.ease = turretHoverEase, .useUnscaledTime = true});
}

} // namespace battle
