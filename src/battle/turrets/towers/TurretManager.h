#pragma once

#include "data/save/run/PlacedItems.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseMisc;
class BaseTurret;
class TurretSupport;

/// The register of the towers and board items that the player has placed, and of each tower type's in-battle level.
class TurretManager : public SceneSingleton<TurretManager> {
public:
    /// With the name of the tower's type. Not raised for the towers of a resumed run.
    Event<const std::string&> OnTurretAdded;
    /// The card item being placed right now.
    Ref<SceneObject> currentPlacingTurret;
    /// One record for each type, in order of first placement.
    std::vector<PlacedTurretData> placedTurretsData;
    std::vector<PlacedMiscData> placedMiscData;
    int extraFieldCounter = 0;

    void AddTurret(Ref<BaseTurret> turret);
    void AddMisc(Ref<BaseMisc> misc);
    void UpgradeTurrets(TurretType type);
    /// Unregisters it and runs its removal.
    void DestroyTurret(Ref<BaseTurret> turret);
    void DestroyMisc(Ref<BaseMisc> misc);
    /// Only unregisters it, and tells the damage statistics.
    void RemoveTurret(Ref<BaseTurret> turret);
    void DestroyTurretsInRange(Ref<Transform> target, float range, int count);
    bool IsTurretInRange(Ref<Transform> target, float range) const;

    /// The live lists, in registration order: copy one to place or remove towers while walking it.
    const std::vector<Ref<BaseTurret>>& Turrets() const { return turrets; }
    const std::vector<Ref<TurretSupport>>& GetAllSupportTurrets() const { return supportTurrets; }
    const std::vector<Ref<BaseMisc>>& Miscs() const { return miscs; }
    std::vector<Ref<BaseTurret>> GetTurretsByType(TurretType type) const;

    /// Null for a type that was never placed.
    const PlacedTurretData* FindRecord(TurretType type) const;
    int GetTurretCurrentLevel(TurretType type) const;
    /// The level that an upgrade card would raise this type to; nothing when it was never placed, or without a battle.
    static std::optional<int> NextInBattleLevel(TurretType type);
    /// Throws for a type that was never placed.
    const StatList& GetTurretStatsByType(TurretType type) const;
    std::vector<TurretType> GetAllTurretsByType() const;
    bool IsGoldenUnlocked() const;

    std::vector<data::TurretSaveData> TurretSaveData() const;
    std::vector<data::MiscSaveData> MiscSaveData() const;

private:
    void UnregisterTurret(Ref<BaseTurret> turret);
    void UnregisterMisc(Ref<BaseMisc> misc);

    std::vector<Ref<BaseTurret>> turrets;
    std::vector<Ref<BaseMisc>> miscs;
    std::vector<Ref<TurretSupport>> supportTurrets;
};

} // namespace battle
