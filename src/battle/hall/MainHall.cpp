#include "battle/hall/MainHall.h"

#include "app/settings/HapticFeedBackManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/shots/BaseProjectile.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/damage/shots/Cadence.h"
#include "battle/enemies/shots/LaserDroneProjectile.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/hall/MainHallCosmetics.h"
#include "battle/hall/MainHallDamageView.h"
#include "battle/hall/MainHallWeaponVisual.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/roads/PathManager.h"
#include "data/design/MainHallResources.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

/// It reaches this many roads of each path.
constexpr int kRange = 2;
constexpr float kShotDamageRange = 0.1f;
constexpr float kSecondsBeforeHealing = 1;
constexpr float kSecondsBeforeReviveOffer = 3;
constexpr float kReviveSeconds = 3;
constexpr float kShakeSeconds = 1;
constexpr float kShakeStrength = 0.2f;
constexpr int kShakeVibrato = 15;

/// Nothing farther from the hall stands on a road that it guards, which spares the search for most enemies' road.
float GuardedDistance(const PathManager& paths, Vec3 hall) {
    constexpr float kFarthestOffRoad = 1.5f;
    float farthest = 0;
    for (const Path& path : paths.Paths()) {
        for (size_t point = 0; point < path.positions.size() && path.roadOfPoint[point] < kRange; ++point)
            farthest = std::max(farthest, DistanceXZ(path.positions[point], hall));
    }
    return farthest + kFarthestOffRoad;
}

template <class Record>
Record Aimed(Ref<SceneObject> source, Vec3 start, Ref<Transform> target) {
    Record launch;
    launch.source = source;
    launch.startPosition = start;
    launch.target = target;
    return launch;
}

bool CanRevive() {
    return GameUI::Instance() && GameUI::Instance()->CanRevive();
}

void StopMusic() {
    if (const auto sound = app::SoundManager::Instance()) sound->StopMusic();
}

} // namespace

REGISTER_COMPONENT(MainHall)

void MainHall::OnCreated() {
    hurtbox->SetTargetable(false);
    defaultAimRotation = cannonTransform->GetTransform()->Rotation();
    cosmetics->DiscoverAndCacheCosmetics(normalMainHallMesh);
}

void MainHall::Init(Color color, std::optional<WeatherType> weather) {
    health->OnHealthChanged.Subscribe(this, &MainHall::OnDamage);
    damageView->SetColor(color);
    if (!weather) return;
    for (const WeatherConfig& config : weatherConfigs)
        config.weatherEffect->SetActive(config.weatherType == weather);
    ShowRuin(false);
}

void MainHall::UpdateDate(float maxHealth, float shotDamage, float secondsBetweenShots) {
    health->Init(maxHealth);
    damage = shotDamage;
    fireRate = secondsBetweenShots;
    const bool hasOnePath = PathManager::Instance()->PathCount() == 1;
    for (size_t i = 0; i < killableTransform.size(); ++i)
        killableTransform[i]->SetActive((i == 0) == hasOnePath);
}

int MainHall::Health() const {
    return TruncateToInt(health->GetCurrentHealth());
}

void MainHall::SetHealth(int value) {
    health->SetCurrentHealth(static_cast<float>(value));
}

bool MainHall::IsDead() const {
    return health->GetCurrentHealth() <= 0;
}

void MainHall::TakeDamage(const DamageDto& hit) {
    hurtbox->TakeDamage(hit);
    app::HapticFeedBackManager::Feedback(app::HapticPower::Medium);
}

void MainHall::OnHeal(float remainingTime) {
    health->OnHeal(MainHallStatMultiplier::MainHallHealBoostAmount(health->GetMaxHealth(), remainingTime));
}

void MainHall::HideHealthBar() {
    if (const Ref<HealthBarUI> bar = health->HealthBarUI()) bar->SetActive(false);
}

void MainHall::OnFrame() {
    if (health->GetMaxHealth() <= 0) return;
    const float share = health->GetCurrentHealth() / health->GetMaxHealth();
    if (share >= 1) isMainHallHealing = false;
    cosmetics->RotateRadars(isMainHallHealing);
    damageView->ShowHealthShare(hasWon ? 1 : share);
}

void MainHall::OnFixedStep() {
    if (IsDead()) return;
    if (const Ref<IKillable> target = FindClosestEnemy()) {
        Attack(target->GetTransform());
    } else if (Time::Now() >= lastTargetSeenTime + idleReturnDelay) {
        ReturnToRest();
    }
    Regenerate();
}

Ref<IKillable> MainHall::FindClosestEnemy() {
    const Ref<EnemyManager> field = EnemyManager::Instance();
    if (!field) return {};
    field->AllEnemies(enemies);
    const PathManager& paths = *PathManager::Instance();
    Ref<IKillable> closest;
    int best = kRange;
    const Vec3 center = Position();
    const float reach = GuardedDistance(paths, center);
    for (const Ref<IKillable>& enemy : enemies) {
        if (!enemy) continue;
        const Transform& body = *enemy->GetTransform();
        if (SqrDistanceXZ(body.Position(), center) > reach * reach || enemy->IsDead() || !body.IsActive()) continue;
        const int road = paths.GetNearestRoadIndex(body.Position());
        if (road >= best) continue;
        if (road == 0) return enemy;
        closest = enemy;
        best = road;
    }
    return closest;
}

void MainHall::Attack(Ref<Transform> target) {
    lastTargetSeenTime = Time::Now();
    const Ref<Transform> aim = cannonTransform->GetTransform();
    // The cannon sits in the dome, which would keel over if it looked down at the gate.
    const Quat wanted = LookRotation(WithY(target->Position() - aim->Position(), 0));
    aim->SetRotation(Slerp(aim->Rotation(), wanted, aimRotationSpeed * Time::kFixedStep));
    cosmetics->RotateCosmeticCannonsToFaceTarget(target->Position());
    if (Time::Now() < lastFireTime + fireRate) return;
    lastFireTime = BookShot(lastFireTime, fireRate);
    Action(target);
}

void MainHall::ReturnToRest() {
    const Ref<Transform> aim = cannonTransform->GetTransform();
    const float share = idleReturnRotationSpeed * Time::kFixedStep;
    aim->SetRotation(Slerp(aim->Rotation(), defaultAimRotation, share));
    cosmetics->RotateCosmeticCannonsToDefault(share);
}

void MainHall::Action(Ref<Transform> target) {
    cannonTransform->PlayAttackAnimation();
    cosmetics->FireCosmeticCannons(target);
    const Ref<BaseProjectile> shot = SpawnManager::Instance()->SpawnProjectile(projectileType);
    if (!shot) return;
    app::PlaySfx(EClipType::MainHallFire);

    if (shot.As<LaserDroneProjectile>()) {
        auto beam = Aimed<LaserDroneProjectileData>(Owner(), firePoint->Position(), target);
        beam.damage = damage;
        beam.range = kRange;
        shot->Init(beam);
    } else {
        auto ball = Aimed<CannonProjectileData>(Owner(), firePoint->Position(), target);
        ball.damage = {damage, false};
        ball.damageRange = kShotDamageRange;
        shot->Init(ball);
    }
    shot->Action();
}

void MainHall::OnDamage() {
    isCheckHeal = true;
    isMainHallHealing = false;
    secondsUnharmed = 0;
    damageView->Flash();
}

void MainHall::Regenerate() {
    if (!isCheckHeal) return;
    secondsUnharmed += Time::kFixedStep;
    isMainHallHealing = secondsUnharmed >= kSecondsBeforeHealing;
    isCheckHeal = !isMainHallHealing;
    health->SetHealActive(isMainHallHealing,
                          isMainHallHealing ? MainHallStatMultiplier::MainHallHealAmount(health->GetMaxHealth()) : 0);
}

Task<> MainHall::RunDeath() {
    if (std::exchange(isDying, true)) co_return;
    const Finally done([this] { isDying = false; });
    health->SetCurrentHealth(0);
    const Ref<GameManager> game = GameManager::Instance();
    game->LogMainHallDestruction();
    SetVulnerable(false);
    game->SetState(GameState::ReviveConfirmation); // stops the battle, and takes it out of the player's hands
    PlayLoseAnimation();
    app::PlaySfx(EClipType::CastleLose);
    co_await NextFrame();

    if (CanRevive()) {
        PlayLoseFX();
        co_await RealSeconds(kSecondsBeforeReviveOffer);
    } else {
        StopMusic();
    }
    if (game->IsChapterEnd()) co_return;
    if (CanRevive()) {
        GameUI::Instance()->ShowRevivePanel();
    } else {
        game->SetState(GameState::Lose); // plays the effects, whose shake the change of state would have ended
    }
}

Task<> MainHall::ReviveMainHallAsync() {
    if (std::exchange(_isReviving, true)) co_return;
    if (const Ref<EnemyManager> field = EnemyManager::Instance()) field->StopTauntOnAllEnemies();
    loseParticleSystem->StopAndClear();
    ShowRuin(false);
    reviveExplosion->Play();
    app::PlaySfx(EClipType::Revive);
    // At every game speed alike, but a pause or an offer of cards must not use it up.
    for (float left = kReviveSeconds; left > 0; co_await NextFrame()) {
        if (Time::Scale() > 0) left -= Time::RealDelta();
    }

    SetVulnerable(true);
    _hasPlayedLoseFX = false;
    _isReviving = false;
    health->Init(health->GetMaxHealth());
}

void MainHall::SetVulnerable(bool vulnerable) {
    hurtbox->SetEnabled(vulnerable);
    health->SetEnabled(vulnerable);
}

void MainHall::ShowRuin(bool ruined) {
    normalMainHallMesh->SetActive(!ruined);
    lostMainHallMesh->SetActive(ruined);
}

void MainHall::PlayWinSequence() {
    SetVulnerable(false); // a shot may still be on its way
    hasWon = true;
    winParticleSystem->Play();
    app::PlaySfx(EClipType::CastleWin);
    StopMusic();
}

void MainHall::PlayLoseSequence() {
    PlayLoseAnimation();
    PlayLoseFX();
}

void MainHall::PlayLoseAnimation() {
    ShowRuin(true);
    loseAnimator->Play("New State");
    BetterDebug::Log("Playing 'New State' on " + lostMainHallMesh->Name());
}

void MainHall::PlayLoseFX() {
    if (std::exchange(_hasPlayedLoseFX, true)) return;
    if (const Ref<EnemyManager> field = EnemyManager::Instance()) field->PlayTauntOnAllEnemies();
    app::HapticFeedBackManager::Feedback(app::HapticPower::Medium);
    if (const Ref<Camera> camera = Camera::Main()) {
        TweenUtils::DOShakePosition(camera->GetTransform(), kShakeSeconds, kShakeStrength,
                                    {.ease = Ease::OutQuad, .useUnscaledTime = true, .vibrato = kShakeVibrato});
    }
    loseParticleSystem->StopAndClear();
    loseParticleSystem->Play();
}

} // namespace battle
