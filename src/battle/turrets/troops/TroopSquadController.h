#pragma once

#include "data/design/StatData.h"
#include "data/design/enemies/SkinSet.h"

namespace battle {

class BaseTroop;
class BaseTurret;
class GarrisonFlagController;

/// A garrison's troops. It gives them the tower's stats, sends them to the flag, and heals and revives them after
/// each wave.
class TroopSquadController : public Component {
public:
    void Bind(Ref<BaseTurret> turret, Ref<GarrisonFlagController> flag);
    void ApplyStats(const StatList& stats, bool restoreHealth);
    /// False without a valid flag.
    bool SpawnAll();
    /// Heals every troop, and spawns the fallen again.
    void RefreshAll();
    /// Showing leaves the fallen hidden, and spawns those that never were.
    void SetSquadActive(bool active);
    void NotifyFlagChanged();
    /// Counted from 1.
    int GetVisualSkinLevel() const;
    const std::vector<Ref<BaseTroop>>& Troops() const { return troops; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Listen();
    void StopListening();
    void HandleValidityChanged(bool isValid);
    bool CanDeploy() const;
    void ApplyStatsTo(BaseTroop& troop, bool restoreHealth) const;
    void Deploy(BaseTroop& troop) const;

    std::vector<Ref<BaseTroop>> troops;
    Asset<TroopSkinSet> troopSkinSet;
    float movementSpeed = 0.62f;
    FIELDS(troops, troopSkinSet, movementSpeed)

    Ref<BaseTurret> owner;
    Ref<GarrisonFlagController> flagController;
    float damage = 0;
    float maxHealth = 0;
    float attackRate = 0;
    float critChance = 0;
};

} // namespace battle
