#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Animator;
}

// For looks that choose their own states: each sits beside an animator and watches one state of it.
namespace battle {

class BaseBoss;
class BaseMover;

/// Spare: an enemy acts by its `EnemyState`, and a boss by a loop of its own. Runs `OnStateUpdate` on every frame of
/// the named state.
class StateBehaviour : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

protected:
    explicit StateBehaviour(std::string watched) : state(std::move(watched)) {}
    virtual void OnStateUpdate(Animator& animator) = 0;
    Ref<BaseMover> Mover();

private:
    std::string state;
    FIELDS(state)

    Ref<Animator> ownAnimator;
    Ref<BaseMover> mover;
};

/// Spare: attacks once the mover is held up.
class EnemyWalkBH : public StateBehaviour {
public:
    EnemyWalkBH() : StateBehaviour("Walk") {}

private:
    void OnStateUpdate(Animator& animator) override;
};

/// Spare: walks once the mover is free again.
class EnemyAttackBH : public StateBehaviour {
public:
    EnemyAttackBH() : StateBehaviour("Attack") {}

private:
    void OnStateUpdate(Animator& animator) override;
};

/// Spare: a boss marked `isFire` never idles.
class BossIdleBH : public StateBehaviour {
public:
    BossIdleBH() : StateBehaviour("Idle") {}

private:
    void OnStateUpdate(Animator& animator) override;

    Ref<BaseBoss> baseBoss;
};

} // namespace battle
