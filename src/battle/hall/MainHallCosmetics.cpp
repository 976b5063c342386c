#include "battle/hall/MainHallCosmetics.h"

#include "battle/damage/shots/BaseProjectile.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/hall/MainHallCosmeticProjectileRunner.h"
#include "battle/hall/MainHallWeaponVisual.h"
#include "engine/core/Strings.h"

#include <algorithm>

namespace battle {

namespace {

constexpr float kTinySqr = 0.0001f;
constexpr float kMuzzleBonus = 100;
constexpr float kBarrelBonus = 50;

bool NameContains(Ref<Transform> part, std::string_view marker) {
    const auto sameLetter = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return !std::ranges::search(part->Owner()->Name(), marker, sameLetter).empty();
}

/// In hierarchy order, inactive ones included.
std::vector<Ref<Transform>> Descendants(Ref<Transform> root) {
    std::vector<Ref<Transform>> all = root->GetComponentsInChildren<Transform>(true);
    std::erase(all, root);
    return all;
}

Ref<Transform> FirstChild(Ref<Transform> parent) {
    return parent->Owner()->ChildCount() > 0 ? parent->Owner()->Child(0)->GetTransform() : nullptr;
}

bool IsBelow(Ref<Transform> part, Ref<Transform> ancestor) {
    return part != ancestor && part->Owner()->IsInside(ancestor->Owner());
}

Ref<Transform> LikelyFirePoint(Ref<Transform> root) {
    Ref<Transform> best = root;
    float bestScore = std::numeric_limits<float>::lowest();
    for (const Ref<Transform>& part : Descendants(root)) {
        if (NameContains(part, "FirePoint")) return part;
        float score = glm::dot(root->Forward(), part->Position() - root->Position());
        if (NameContains(part, "Cannon1.001")) {
            score += kMuzzleBonus;
        } else if (NameContains(part, "Cannon1.002")) {
            score += kBarrelBonus;
        }
        if (score <= bestScore) continue;
        best = part;
        bestScore = score;
    }
    return best;
}

Ref<Transform> LikelyBarrel(const CosmeticCannon& cannon) {
    const bool hasMuzzle = IsBelow(cannon.firePoint, cannon.aimRoot) && cannon.firePoint->Parent() != cannon.aimRoot;
    return hasMuzzle ? cannon.firePoint->Parent() : FirstChild(cannon.aimRoot);
}

Vec3 DirectionOr(Vec3 direction, Vec3 fallback) {
    return SqrLength(direction) > kTinySqr ? Normalized(direction) : fallback;
}

void Prepare(CosmeticCannon& cannon) {
    const Ref<Transform> root = cannon.aimRoot;
    cannon.defaultAimRotation = root->Rotation();
    if (!cannon.firePoint) cannon.firePoint = LikelyFirePoint(root);
    const Vec3 toMuzzle = root->InverseTransformDirection(cannon.firePoint->Position() - root->Position());
    cannon.localAimDirection = DirectionOr(toMuzzle, DirectionOr(cannon.localAimDirection, kForward));

    cannon.visual = root->GetComponent<MainHallWeaponVisual>();
    if (!cannon.visual) cannon.visual = root->Owner()->AddComponent<MainHallWeaponVisual>();
    if (const Ref<Transform> barrel = LikelyBarrel(cannon))
        cannon.visual->BindBarrel(barrel, -cannon.localAimDirection);
}

/// Of two listed parts of which one lies below the other, the deeper stays.
template <class T, class PartOf>
void KeepDeepest(std::vector<T>& items, PartOf partOf) {
    const std::vector<T> all = items;
    std::erase_if(items, [&](const T& item) {
        return std::ranges::any_of(all, [&](const T& other) { return IsBelow(partOf(other), partOf(item)); });
    });
}

void TurnTowards(Ref<Transform> part, Quat rotation, float share) {
    part->SetRotation(Slerp(part->Rotation(), rotation, share));
}

} // namespace

REGISTER_COMPONENT(MainHallCosmetics)

void MainHallCosmetics::DiscoverAndCacheCosmetics(Ref<SceneObject> model) {
    if (autoFindCosmeticParts) FindParts(model);
    KeepDeepest(cosmeticCannons, [](const CosmeticCannon& cannon) { return cannon.aimRoot; });
    KeepDeepest(radarRotators, std::identity());
    for (CosmeticCannon& cannon : cosmeticCannons)
        Prepare(cannon);
}

void MainHallCosmetics::FindParts(Ref<SceneObject> model) {
    const bool findCannons = cosmeticCannons.empty();
    const bool findRadars = radarRotators.empty();
    for (const Ref<Transform>& part : Descendants(model->GetTransform())) {
        if (findRadars && NameContains(part, radarNameMarker)) radarRotators.push_back(part);
        if (!findCannons || !NameContains(part, sideCannonNameMarker)) continue;
        const Ref<Transform> aimRoot = FirstChild(part) ? FirstChild(part) : part;
        if (std::ranges::count(cosmeticCannons, aimRoot, &CosmeticCannon::aimRoot) > 0) continue;
        cosmeticCannons.emplace_back().aimRoot = aimRoot;
    }
}

void MainHallCosmetics::RotateCosmeticCannonsToFaceTarget(Vec3 target) {
    for (const CosmeticCannon& cannon : cosmeticCannons) {
        const Vec3 direction = target - cannon.aimRoot->Position();
        if (SqrLength(direction) <= kTinySqr) continue;
        const Quat wanted = LookRotation(Normalized(direction)) * glm::inverse(LookRotation(cannon.localAimDirection)) *
                            Euler(cannon.aimRotationOffsetEuler);
        TurnTowards(cannon.aimRoot, wanted, cosmeticCannonAimRotationSpeed * Time::kFixedStep);
    }
}

void MainHallCosmetics::RotateCosmeticCannonsToDefault(float share) {
    for (const CosmeticCannon& cannon : cosmeticCannons)
        TurnTowards(cannon.aimRoot, cannon.defaultAimRotation, share);
}

void MainHallCosmetics::FireCosmeticCannons(Ref<Transform> target) {
    for (const CosmeticCannon& cannon : cosmeticCannons) {
        cannon.visual->PlayAttackAnimation();
        if (spawnCosmeticCannonProjectiles) FireShot(cannon, target);
    }
}

void MainHallCosmetics::FireShot(const CosmeticCannon& cannon, Ref<Transform> target) const {
    const bool hasType = cannon.projectileType != ProjectileType::None;
    const Ref<BaseProjectile> shot =
        SpawnManager::Instance()->SpawnProjectile(hasType ? cannon.projectileType : ProjectileType::MainHallSideCannon);
    if (!shot) return;
    auto runner = shot->GetComponent<MainHallCosmeticProjectileRunner>();
    if (!runner) runner = shot->Owner()->AddComponent<MainHallCosmeticProjectileRunner>();
    runner->Play(shot, cannon.firePoint->Position(), target, cosmeticProjectileSpeed, cosmeticProjectileMaxLifetime,
                 cosmeticProjectileArriveDistance);
}

void MainHallCosmetics::RotateRadars(bool isHealing) {
    const float angle = (isHealing ? radarHealingSpeedMultiplier : 1) * radarRotationDegreesPerSecond * Time::Delta();
    if (angle == 0) return;
    const Quat turn = AngleAxis(angle, DirectionOr(radarRotationAxis, kUp));
    for (const Ref<Transform>& radar : radarRotators)
        radar->SetLocalRotation(glm::normalize(radar->LocalRotation() * turn));
}

} // namespace battle
