#pragma once

#include "battle/powers/abilities/BaseAbility.h"
#include "support/BattleDriver.h"
#include "support/Finger.h"

namespace battle {
class AbilityButton;
}

namespace support {

/// Starts a quiet battle with chosen abilities in the deck, and uses the first of them by touch.
class PowersDriver {
public:
    explicit PowersDriver(Harness& game) : game(game) {}

    /// With `boosters` the player is far enough to buy them.
    void Start(std::vector<data::AbilityType> abilities, bool boosters = false);
    static battle::BaseAbility& Ability(int slot = 0);
    static battle::AbilityButton& Button(int slot = 0);

    /// Taps the ability's button and leaves the finger down on that point of the board.
    void Aim(engine::Vec3 point);
    void Release();
    void Fire(engine::Vec3 point);

    /// A point of path 1, halfway between its entrance and the hall.
    static engine::Vec3 MidRoad();
    /// An enemy that has walked to `MidRoad`, or to that many way points short of it.
    static engine::Ref<battle::BaseEnemy> EnemyOnRoad(data::EnemyType type, int pointsShort = 0);

private:
    Harness& game;
    Finger finger{game};
};

} // namespace support
