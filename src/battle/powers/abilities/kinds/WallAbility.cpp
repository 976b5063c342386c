#include "battle/powers/abilities/kinds/WallAbility.h"

#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/feedback/EffectSpawner.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/roads/PathManager.h"
#include "engine/physics/Collider.h"
#include "engine/render/model/MeshRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {
namespace {

const Vec3 kParkingPlace(-500);
constexpr float kHeightOverTile = 0.2f;

} // namespace

REGISTER_COMPONENT(WallAbility)

void WallAbility::OnCreated() {
    BaseAbility::OnCreated();
    wallDefaultLocalPosition = wall->LocalPosition();
    wallDefaultLocalScale = wall->LocalScale();
    Park();
}

void WallAbility::OnFixedStep() {
    if (IsActive()) healthBarUI->SetSecondaryFill(1 - InverseLerp(0, Duration(), TimeElapsed()), true);
}

void WallAbility::HandlePreview(Vec3 point) {
    wallPreview->SetActive(true);
    ShowSelectZone(true);
    const std::optional<AbilityPreviewPlacement> place = TryQualifiedPlacing(WithY(point, kProbeHeight));
    if (!place) return;
    if (place->IsTile) {
        wallPreview->SetPosition(place->Position + kUp * kHeightOverTile);
    } else {
        PlaceAcrossRoad(*wallPreview, point);
    }
    for (const Ref<MeshRenderer>& model : wallRenderer)
        model->flashColor = place->IsTile ? kOnTileColor : kOnRoadColor;
}

void WallAbility::HidePreview() {
    wallPreview->SetActive(false);
    ShowSelectZone(false);
}

void WallAbility::PlaceAcrossRoad(Transform& placed, Vec3 point) const {
    const auto [nearest, before] = PathManager::Instance()->GetNearestPointWithLookAt(WithY(point, kProbeHeight));
    if (nearest == kNoPosition) return;
    const Vec3 direction = Normalized(before - nearest);
    placed.SetPosition(nearest + direction * wallOffset);
    if (direction != Vec3(0)) placed.SetRotation(LookRotation(direction));
}

void WallAbility::SetAbilityPosition(Vec3 point) {
    HidePreview();
    wallCollider->SetEnabled(true);
    PlaceAcrossRoad(*GetTransform(), point);
}

void WallAbility::AbilityAction() {
    BaseAbility::AbilityAction();
    wall->SetActive(true);
    hurtbox->SetEnabled(true);
    RiseUp();
    health->Init(Health());
    healthBarUI->ResetBar();
}

void WallAbility::RiseUp() {
    placementSequence.Stop();
    wall->SetLocalPosition(wallDefaultLocalPosition + placementStartLocalOffset);
    wall->SetLocalScale(wallDefaultLocalScale * placementStartScaleMultiplier);
    const TweenOptions motion{.ease = placementAnimationEase};
    placementSequence =
        Sequence::Create(this)
            .Chain(TweenUtils::DOLocalMove(wall, wallDefaultLocalPosition, placementAnimationDuration, motion))
            .Group(TweenUtils::DOScale(wall, wallDefaultLocalScale, placementAnimationDuration, motion));
}

void WallAbility::TakeDamage(const DamageDto& damage) {
    if (IsActive()) hurtbox->TakeDamage(damage);
}

void WallAbility::DeactiveAbility() {
    if (IsActive()) rubble->Spawn(GetTransform()->Position());
    BaseAbility::DeactiveAbility();
    Park();
}

void WallAbility::Park() {
    placementSequence.Stop();
    wall->SetLocalPosition(wallDefaultLocalPosition);
    wall->SetLocalScale(wallDefaultLocalScale);
    wall->SetActive(false);
    GetTransform()->SetPosition(kParkingPlace);
    wallCollider->SetEnabled(false);
    hurtbox->SetEnabled(false);
}

} // namespace battle
