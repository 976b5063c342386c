#pragma once

#include "battle/turrets/items/ISpawnPoint.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/design/enemies/SkinSet.h"

namespace battle {

class GarrisonFlagController;
class GarrisonTroop;
class TroopSquadController;

/// A tower that fights with troops, which rally to a flag on a nearby road. With a flag controller and a squad
/// controller it leaves both to them; otherwise it commands its own list of troops.
class TurretGarrison : public BaseTurret, public ISpawnPoint {
public:
    static constexpr float LegacyTroopMovementSpeed = 0.62f;

    void SetTurretData(const StatList& stats) override;
    void UpgradeTurret(const StatList& stats) override;
    Task<> PlaceItem() override;
    void Action() override { PlayTroopSpawnAnimation(); }
    void ActiveRangeRadius(bool active, float targetRadius) override;

    void SetFlagPoint(Ref<Transform> point) override;
    Ref<Transform> GetFlagPoint() const override;
    float GetFlagRange() const override;

    /// Heals the troops and brings the fallen back.
    void RefreshTroops();
    int GetCurrentSkinVisualLevel() const;

    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    bool IsSquadMode() const { return flagController && squadController; }
    void BindSquad(bool restoreHealth);
    void DeploySquad();
    void DeployOwnTroops();
    void RefreshOwnTroops();
    /// False when no road is within the flag range; the troops then sleep.
    bool CheckRoadForFlag();
    void ApplyLegacyTroopStats(GarrisonTroop& troop) const;
    void Enlist(GarrisonTroop& troop) const;
    void PlayLevelupForTroops();
    void PlayTroopSpawnAnimation();
    void ShowTroops(bool shown);

    std::vector<Ref<GarrisonTroop>> troops;
    Asset<TroopSkinSet> troopSkinSet;
    OptionalRef<Transform> currentFlagPoint;
    OptionalRef<SceneObject> sleepVfx;
    Vec3 spawnScalePunch{0.06f, 0.06f, 0};
    float spawnPulseDuration = 0.18f;
    Ease spawnPulseEase = Ease::OutCubic;
    OptionalRef<GarrisonFlagController> flagController;
    OptionalRef<TroopSquadController> squadController;
    float flagRadiusAdditional = 1;
    FIELDS(troops, troopSkinSet, currentFlagPoint, sleepVfx, spawnScalePunch, spawnPulseDuration, spawnPulseEase,
           flagController, squadController, flagRadiusAdditional)

    /// Where the troops and the flag were set out.
    std::optional<Vec3> deployedAt;
    bool areTroopsShown = true;
};

/// A garrison whose troops are drones.
class TurretDroneLucher : public TurretGarrison {};

} // namespace battle
