#pragma once

#include "battle/camera/CameraComposition.h"
#include "data/enums/CardTypes.h"
#include "foundation/scene/SceneSingleton.h"

namespace battle {

class BaseBoss;

/// The lesson that a battle may hold: what the battle tells it, and what it asks. The tutorial gives it.
class BattleLesson : public SceneSingleton<BattleLesson> {
public:
    /// Empty outside the tutorial's battle.
    static Ref<BattleLesson> Running();

    virtual void StartInitialWaveTutorial() = 0;
    /// With the battle's count of card offers, before the cards are shown.
    virtual void OnStartSuggestedCard(int totalCount) = 0;
    virtual void OnBossSpawn(Ref<BaseBoss> boss) = 0;
    virtual void PrepareSecondTurretPlacement(Ref<Transform> turret) = 0;
    virtual void TryLogSuggestedTurretPlacement() = 0;
    virtual CameraCompositionSnapshot GetPlacementCameraOverride() const = 0;
    virtual bool ShouldShowTwoLevelVulcanUpgradeCard(TurretType turretType) const = 0;
    /// The player is being shown how to bomb the boss.
    virtual bool IsBossStep() const = 0;
    /// A step is under way, and frames the board itself.
    virtual bool IsInStep() const = 0;
};

} // namespace battle
