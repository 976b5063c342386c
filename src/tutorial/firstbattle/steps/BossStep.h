#pragma once

#include "engine/scene/SceneObject.h"
#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace battle {
class BaseAbility;
class BaseBoss;
} // namespace battle

namespace tutorial {

/// Stops the battle once the boss is in view, until the player has dropped the bombs.
class BossStep : public TutorialStep {
public:
    Task<> StartSuggestCardTutorialStep6(Ref<battle::BaseBoss> spawned);
    /// Moves the scene's bomb rain to the point.
    static void ForceBombRain(Vec3 point);

private:
    Task<> SelectBomb();
    Task<> DropBomb();
    /// Takes the aim up again after a slip: a second tap, or a release beside the board.
    void KeepAiming();
    /// Whether there is still a boss to bomb, and a bomb for it.
    bool CanGoOn() const;
    /// On the road ahead of the boss.
    Vec3 GetAbilityDragStartPosition(Vec3 target) const;

    /// Only its height counts: that of the drag hint.
    Vec3 abilityPlacementPosition{0};
    float abilityDragStartDistance = 2;
    FIELDS(abilityPlacementPosition, abilityDragStartDistance)

    Ref<battle::BaseBoss> boss;
    Ref<battle::BaseAbility> ability;
};

} // namespace tutorial
