#pragma once

#include "battle/damage/DamageDto.h"
#include "data/design/cards/AbilityInGameData.h"
#include "data/enums/EClipType.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace battle {

/// The tile or road that is nearest a point.
struct AbilityPreviewPlacement {
    bool IsTile = false;
    Vec3 Position{0};
};

/// A power that the player aims at the board. Selected, it slows the game and follows the finger; released, it lands
/// and stays active for its duration. The kinds add the effect, and its button keeps the cooldown.
class BaseAbility : public Component {
public:
    enum class AbilityState { Active = 0, Inactive = 1, Preview = 2 };

    static inline Event<Ref<BaseAbility>> OnAbilityExecute;
    /// Raised before the ability itself reacts.
    Event<AbilityState> OnAbilityStateChanged;

    void Init(const AbilityData& definition, const AbilityItem& card);
    /// Applies the next in-battle upgrade step, if there is one.
    void DoUpgrade();
    /// Selecting ends a use that still runs; deselecting does not.
    void SelectAbility(bool isSelect);
    /// Drops the aim; it does nothing unless the ability is being aimed.
    void DeSelectAbility();
    /// Ends the use or the aim.
    virtual void DeactiveAbility();

    /// In the state `Active`. For its object's activity, ask `Owner()`.
    bool IsActive() const { return _state == AbilityState::Active; }
    AbilityState State() const { return _state; }
    bool IsSelected() const { return isSelected; }
    float TimeElapsed() const { return time; }
    data::AbilityType AbilityType() const { return abilityType; }
    EClipType SfxType() const { return GetSfxType(); }
    /// Null before `Init`.
    const AbilityInGameData* InGameData() const { return inGameData ? &*inGameData : nullptr; }

    DamageSourceInfo GetDamageSourceInfo() const { return DamageSourceInfo::FromAbility(this); }
    DamageDto CreateDamageDto(float amount, ClassType sourceClass, bool isCrit, Vec3 hitPoint) const;

    // Reading a stat that the ability's design lacks throws.
    float Duration() const { return Stat(StatTypes::Duration); }
    float CoolDown() const { return Stat(StatTypes::Cooldown); }
    float Damage() const { return Stat(StatTypes::Damage); }
    float DamageBoost() const { return Stat(StatTypes::DamageBoost); }
    float IgniteDamage() const { return Stat(StatTypes::IgniteDamage); }
    /// The design tables keep it under this other stat.
    float IgniteDuration() const { return Stat(StatTypes::DanceDuration); }
    float Health() const { return Stat(StatTypes::MaxHealth); }
    float Radius() const { return Stat(StatTypes::Radius); }
    float SleepDur() const { return Stat(StatTypes::SleepDuration); }
    float FireRate() const { return Stat(StatTypes::AttackRate); }
    float SlowEffect() const { return Stat(StatTypes::SlowEffect); }
    float UnitCount() const { return Stat(StatTypes::UnitCount); }
    int GridImpact() const { return RoundToInt(Stat(StatTypes::GridImpact)); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

protected:
    static constexpr Color kOnTileColor{1, 0, 0, 1};
    static constexpr Color kOnRoadColor{0, 1, 0, 1};
    /// The kinds that stand on the board look for their place from this height.
    static constexpr float kProbeHeight = 0.3f;

    /// A tie goes to the tile.
    static std::optional<AbilityPreviewPlacement> TryQualifiedPlacing(Vec3 point);

    /// Every frame while the finger aims.
    virtual void HandlePreview(Vec3 point);
    virtual void HidePreview() {}
    virtual void SetAbilityPosition(Vec3 /*point*/) {}
    /// A kind calls this first, and then starts its effect.
    virtual void AbilityAction();
    /// The stats are new: at the start, and after each upgrade.
    virtual void RefreshData() {}
    virtual EClipType GetSfxType() const = 0;

    void ShowSelectZone(bool shown);

    OptionalRef<SceneObject> selectZone;

private:
    float Stat(StatTypes type) const { return inGameData.value().GetStateValue(type); }
    void SetState(AbilityState value);
    void EndAiming();
    void OnGameStateChanged();
    bool IsAimed() const { return _state == AbilityState::Preview && isSelected; }
    void TryExecute();
    Task<> Execute(Vec2 screenPoint);
    /// The release hit nothing.
    void DeselectAbility();
    void ExecuteAbility();
    void ReportUse();

    data::AbilityType abilityType = data::AbilityType::None;
    /// Where it may land.
    LayerMask safeLayer;
    /// Plays from the landing to the end of the use.
    OptionalRef<ParticleSystem> vfx;
    /// Shown only while it is active.
    OptionalRef<SceneObject> activeView;
    float followSpeed = 20;
    FIELDS(abilityType, safeLayer, selectZone, vfx, activeView, followSpeed)

    std::optional<AbilityInGameData> inGameData;
    Ref<Animator> _animator;
    AbilityState _state = AbilityState::Inactive;
    bool isSelected = false;
    /// Its aim was dropped outside play, which may have left the screen in the aiming mode.
    bool wasInterrupted = false;
    float time = 0;
    /// The seen time of the last select or deselect.
    double _activeTime = 0;
    /// A pinch ends with its last finger, and aims nowhere.
    bool isPinching = false;
    TaskHandle execution;
};

} // namespace battle
