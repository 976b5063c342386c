/*
 * Shows the tower's state: the model for its tier, the motions of its view, its range circles and
 * its facing. The tweens move view and not the tower's own transform, so the logical position
 * stays put while the model is lifted, shaken or dropped. RestOffset decides the height to which
 * the model returns, and starting the lift first passes through StopMoveStateAnimation to begin
 * from there.
 */
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

using namespace TweenUtils;

namespace {

constexpr float kOnRoadSqrDistance = 0.0001f;

} // namespace

void BaseTurret::ShowViewTier() {
    const int tier = ViewTier();
    for (const Ref<SceneObject>& model : upgradeViews)
        model->SetActive(model == AtTier(upgradeViews, tier));
    if (weapon) weapon->UpgradeView(tier);
    // Comes after the models and the weapon have switched, so listeners that choose parts by tier
    // match what is on show.
    ViewLevelChanged(tier);
}

Task<> BaseTurret::PlaceAnimationAsync(Vec3 offset) {
    // The dip runs in game time, so in a pause it would outlast the landing and undo it.
    dipTween.Stop();
    // Only the height of the carrying offset is used, so the model drops straight down. With the
    // defaults it starts 0.22 above defaulLocalPosition and ends at 0 on the ground, or at 0.4 on
    // an extra range.
    co_await placement.Play(view, defaulLocalPosition + kUp * defaulLocalOffset.y, defaulLocalPosition + offset,
                            [this] {
                                app::PlaySfx(EClipType::PlaceTurret);
                                if (groundImpactEffect) groundImpactEffect->Play();
                            });
    ActiveRangeRadius(false, 0);
}

void BaseTurret::PlaySelectableIdleAnimation() {
    // The shake is endless, so without this test a repeated call would play the sound and start
    // another shake over it.
    if (shakeTween.IsAlive()) return;
    app::PlaySfx(EClipType::SelectItem);
    shakeTween =
        DOShakeRotation(view, selectableIdleShakeDuration, selectableIdleShakeStrength,
                        {.useUnscaledTime = true, .cycles = kEndlessCycles, .vibrato = selectableIdleShakeVibrato});
}

void BaseTurret::PlayMoveSelectedStateAnimation() {
    if (moveTween.IsAlive() || isInAirSelected) return;
    // Ends the shake and puts the view at rest, so the lift is measured from there. It also clears
    // isInAirSelected and enables the colliders, and therefore has to precede the lines that do
    // the opposite.
    StopMoveStateAnimation();
    isInAirSelected = true;
    app::PlaySfx(EClipType::MoveTurret);
    moveTween = DOLocalMoveY(view, view->LocalPosition().y + selectedLiftAmount, selectedLiftDuration,
                             {.ease = selectedLiftEase, .useUnscaledTime = true});
    // Or it would block the rays of its own placement check.
    SetCollidersEnabled(false);
}

void BaseTurret::StopMoveStateAnimation() {
    isInAirSelected = false;
    moveTween.Stop();
    shakeTween.Stop();
    ResetPosition();
    SetCollidersEnabled(true);
}

Vec3 BaseTurret::RestOffset() const {
    const bool isRaised = !modifiedStats.empty() || ExtraRange::FindUnder(TargetMove());
    return isRaised ? GetIncreasedOffset() : GetDefaultOffset();
}

void BaseTurret::ResetPosition() {
    view->SetLocalPosition(RestOffset());
    view->SetLocalRotation(kNoRotation);
}

void BaseTurret::PlayUpgradeAnimation() {
    // Grows back to placement.scaleRest and not to the scale found at the start, so an upgrade
    // begun while the model is shrunk still ends at full size.
    Sequence::Create(this, {.useUnscaledTime = true})
        .Chain(DOScale(view, 0.0f, upgradeScaleOutDuration, {.ease = upgradeScaleOutEase}))
        .Chain(DOScale(view, placement.scaleRest, upgradeScaleInDuration, {.ease = upgradeScaleInEase}))
        .ChainCallback([this] { view->SetLocalRotation(kNoRotation); });
}

void BaseTurret::PlayExtraRangeAnimation() {
    const Vec3 rest = view->LocalPosition();
    // The view jumps down first and then rises to where it was, so rest has to be read before the
    // jump.
    view->SetLocalPosition(rest - kUp * extraRangeLiftAmount);
    dipTween = DOLocalMove(view, rest, extraRangeLiftDuration, {.ease = extraRangeLiftEase});
}

void BaseTurret::ActiveRangeRadius(bool active, float targetRadius) {
    AnimateRadius(active, targetRadius, false);
    RangeVisibilityChanged(active, targetRadius);
}

void BaseTurret::ActiveExtraRangeRadius(bool active, float targetRadius) {
    AnimateRadius(active, targetRadius, true);
}

void BaseTurret::AnimateRadius(bool active, float targetRadius, bool isExtraRange) {
    if (rangeRadius) rangeRadius->ActiveRadius(active, targetRadius, isExtraRange);
}

void BaseTurret::HideCircles() {
    ActiveRangeRadius(false, 0);
    ActiveExtraRangeRadius(false, 0);
}

void BaseTurret::ShowTurretInfo() {
    GameUI::Instance()->ShowTurretInfoPanel(
        {turretData.itemName, turretData.turretDisperation, turretStats, turretType});
    ActiveRangeRadius(true, baseRadius);
    // The wider circle is drawn only with a bonus; without one it would add nothing to the base
    // circle.
    if (!modifiedStats.empty()) ActiveExtraRangeRadius(true, radius);
}

bool BaseTurret::IsActivePlacementPreview() const {
    const Ref<GameManager> game = GameManager::Instance();
    if (!game || game->DeckItem().Get() != this) return false;
    return game->GameState() == GameState::Edit || game->GameState() == GameState::Move;
}

bool BaseTurret::IsInspected() const {
    const Ref<GameManager> game = GameManager::Instance();
    return isPlaced && game && game->DeckItem().Get() == this;
}

void BaseTurret::OnLateFrame() {
    // The preview can move between checks, so its facing is renewed each frame until it is placed.
    if (!isPlaced && ShouldFaceRoadDuringPlacement() && IsActivePlacementPreview()) RotateTowardsNearestRoad();
}

void BaseTurret::RotateTowardsNearestRoad() {
    const Ref<Transform> point = PathManager::Instance()->GetNearestPoint(Position());
    if (!point) return;
    const Vec3 toRoad = WithY(point->Position() - Position(), 0);
    // Almost on the road point there is no direction to take, so the tower keeps its facing.
    if (SqrLength(toRoad) < kOnRoadSqrDistance) return;
    // Repeat brings the angle into 0 to 360, and the next line snaps it to a quarter turn. A road
    // at x 1, z 0.2 gives about 79, which becomes 90; one at x -1, z 0 gives -90, which becomes
    // 270.
    const float yaw = Repeat(std::atan2(toRoad.x, toRoad.z) * kRadToDeg, 360);
    GetTransform()->SetEulerAngles({0, Round(yaw / 90) * 90, 0});
}

} // namespace battle
