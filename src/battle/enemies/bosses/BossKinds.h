#pragma once

#include "battle/enemies/bosses/BaseBoss.h"

// The bosses that fight the common way, and differ at most in how an attack or their death looks.
namespace battle {

class WheelRotator;

class LeviathanBoss : public BaseBoss {};
class BeachSaberBoss : public BaseBoss {};
class HavocBoss : public BaseBoss {};
class JuggernautBoss : public BaseBoss {};
class SantatronBoss : public BaseBoss {};

/// Its muzzle effect waits for the hit of the attack animation.
class PumpkinHeadBoss : public BaseBoss {
    void ShowAttack() override;
};

/// Its wheels stop when it dies.
class KhepriBoss : public BaseBoss {
public:
    void Die() override;

private:
    std::vector<Ref<WheelRotator>> wheelRotators;
    FIELDS(wheelRotators)
};

/// Flies with no walk or attack animation, and dies only once it has fallen to the ground.
class SkyLordBoss : public BaseBoss {
public:
    void Die() override;

private:
    void ShowAttack() override;
    void PlayStance(AnimationType /*stance*/) override {}
    Task<> Fall();

    Ref<Transform> meshTransform;
    Ref<SceneObject> shadow;
    FIELDS(meshTransform, shadow)

    bool isFalling = false;
};

/// Throws its axe at each attack, and has it back when the attack is over.
class StarbreakerBoss : public BaseBoss {
    void ShowAttack() override;
    Task<> ThrowAxe();

    Ref<SceneObject> axe;
    FIELDS(axe)
};

} // namespace battle
