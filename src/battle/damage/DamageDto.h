#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/DamageSourceKind.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseAbility;
class BaseTurret;
class IKillable;

/// Which tower or ability dealt a hit. The damage statistics count by it.
struct DamageSourceInfo {
    DamageSourceKind SourceKind = DamageSourceKind::None;
    data::TurretType TurretType = data::TurretType::None;
    data::AbilityType AbilityType = data::AbilityType::None;
    /// Both are counted from 1.
    int DisplayLevel = 0;
    int MaxDisplayLevel = 0;
    Ref<SceneObject> SourceObject;

    static const DamageSourceInfo None;
    /// Both give `None` for null. `BaseTurret.cpp` and `BaseAbility.cpp` define them.
    static DamageSourceInfo FromTurret(const BaseTurret* turret);
    static DamageSourceInfo FromAbility(const BaseAbility* ability);

    bool IsValid() const { return SourceKind != DamageSourceKind::None; }
};

inline const DamageSourceInfo DamageSourceInfo::None{};

/// One hit, on its way from the attacker to the target's health.
struct DamageDto {
    DamageDto() = default;
    DamageDto(float amount, ClassType sourceClass, bool isCrit, Vec3 hitPoint, const DamageSourceInfo& source = {})
        : Amount(amount), SourceClass(sourceClass), IsCrit(isCrit), HitPoint(hitPoint), Source(source) {}

    /// A critical hit is already doubled.
    float Amount = 0;
    ClassType SourceClass = ClassType::None;
    bool IsCrit = false;
    Vec3 HitPoint{0};
    /// Skips the class advantage.
    bool IsTrueDamage = false;
    DamageSourceInfo Source;
};

/// What a hit came to.
struct DamageResolvedEvent {
    DamageResolvedEvent(const DamageDto& hit, float finalDamage, float actualDamage, Ref<IKillable> target)
        : SentDamage(hit.Amount),
          FinalDamage(finalDamage),
          ActualDamage(actualDamage),
          Source(hit.Source),
          Target(target),
          HitPoint(hit.HitPoint),
          IsCrit(hit.IsCrit) {}

    float SentDamage;
    /// After the class advantage.
    float FinalDamage;
    /// The health that was really removed.
    float ActualDamage;
    DamageSourceInfo Source;
    Ref<IKillable> Target;
    Vec3 HitPoint;
    bool IsCrit;
};

} // namespace battle
