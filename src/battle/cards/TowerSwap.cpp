#include "battle/cards/TowerSwap.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/placing/Refusals.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/BoomerangPathing.h"
#include "battle/turrets/towers/TurretManager.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr float kLeapHeight = 2;
constexpr float kLeapSeconds = 0.5f;

/// Whether `turret` would land on an extra range that it cannot use.
bool RefusesPlaceOf(const BaseTurret& turret, const BaseTurret& other) {
    const TurretType type = turret.TurretType();
    const bool hasNoRange =
        type == TurretType::Garrison || type == TurretType::Bowling || type == TurretType::DroneLauncher;
    return hasNoRange && !other.ModifiedStats().empty();
}

/// Whether `turret` is a boomerang that would have no road there to throw along.
bool LacksLaneAt(const BaseTurret& turret, const BaseTurret& other) {
    return turret.TurretType() == TurretType::Boomerang && !BoomerangPathing::TryFindBestRotation(other.Position());
}

void Land(Ref<BaseTurret> turret, Vec3 place) {
    turret->SetPlacementPosition(place);
    if (turret->ShouldFaceRoadDuringPlacement()) turret->RotateTowardsNearestRoad();
    turret->Start(turret->PlaceItem());
}

Tween Leap(Ref<BaseTurret> turret, Vec3 to) {
    const Vec3 from = turret->Position();
    const Vec3 top = (from + to) / 2.0f + kUp * kLeapHeight;
    return TweenUtils::DOPath(turret->GetTransform(), {from, top, to}, kLeapSeconds, PathType::CatmullRom,
                              {.ease = Ease::InOutQuad});
}

} // namespace

REGISTER_COMPONENT(TowerSwap)

void TowerSwap::SwapDeckItem() {
    game->SetState(GameState::Swap);
    LevelManager::Instance()->ShowPlacementGuides(TowerCells());
}

void TowerSwap::Choose(Ref<BaseTurret> turret) {
    if (IsExchanging()) return;
    if (secondTurretSwap) {
        secondTurretSwap->SetPlacementCheckerState(false);
        secondTurretSwap->StopMoveStateAnimation();
    }
    if (turret != firstTurretSwap) {
        (firstTurretSwap ? secondTurretSwap : firstTurretSwap) = turret;
        turret->SetPlacementCheckerState(true);
    }

    for (const Ref<BaseTurret>& placed : TurretManager::Instance()->Turrets()) {
        if (placed == firstTurretSwap || placed == secondTurretSwap)
            placed->PlayMoveSelectedStateAnimation();
        else
            placed->PlaySelectableIdleAnimation();
    }
}

std::string_view TowerSwap::Refusal() const {
    if (!firstTurretSwap || !secondTurretSwap || IsExchanging()) return Refusals::Swap;
    const BaseTurret& first = *firstTurretSwap;
    const BaseTurret& second = *secondTurretSwap;
    if (RefusesPlaceOf(first, second) || RefusesPlaceOf(second, first)) return Refusals::Swap;
    if (first.StandsOnRoad() != second.StandsOnRoad()) return Refusals::Swap;
    return LacksLaneAt(first, second) || LacksLaneAt(second, first) ? Refusals::FarFromRoad : Refusals::None;
}

bool TowerSwap::SwapTurrets() {
    if (!CanSwap()) return false;
    const Vec3 firstPlace = firstTurretSwap->Position();
    const Vec3 secondPlace = secondTurretSwap->Position();
    exchange = Sequence::Create(this, {.useUnscaledTime = true})
                   .Chain(Leap(firstTurretSwap, secondPlace))
                   .Group(Leap(secondTurretSwap, firstPlace))
                   .OnComplete([this, firstPlace, secondPlace] {
                       Land(std::exchange(firstTurretSwap, {}), secondPlace);
                       Land(std::exchange(secondTurretSwap, {}), firstPlace);
                       CloseCard();
                   });
    return true;
}

void TowerSwap::CloseCard() {
    game->ChangeUIState(GameUIState::GamePlayState);
    game->DoneSuggestCard();
    if (game->GameState() == GameState::Swap) game->SetState(GameState::Play); // there was no offer to close
}

void TowerSwap::ForgetChoices() {
    for (const Ref<BaseTurret>& turret : {firstTurretSwap, secondTurretSwap}) {
        if (turret) turret->SetPlacementCheckerState(false);
    }
    firstTurretSwap = {};
    secondTurretSwap = {};
}

} // namespace battle
