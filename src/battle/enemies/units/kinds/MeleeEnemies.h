#pragma once

#include "battle/enemies/units/BaseEnemy.h"

// The kinds that only strike with their hitbox, at the hit of their attack animation.
namespace battle {

class InfantryEnemy : public BaseEnemy {};
class HeavyInfantry : public BaseEnemy {};
class SimpleEnemy : public BaseEnemy {};

/// Keeps turned to its target while it attacks.
class AirStrikerEnemy : public BaseEnemy {
public:
    void AttackActionStart() override { FaceAttackTarget(true); }
    void AttackAction() override { FaceAttackTarget(false); }
};

} // namespace battle
