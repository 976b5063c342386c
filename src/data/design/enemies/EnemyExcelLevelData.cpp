/*
 * Turns one sheet row of text cells into a typed `EnemyLevelData`. Cells that hold numbers or the
 * enemy's name go through `Require`, which throws with the offending text, whereas the speed and
 * target words fall back to 0 and `None`. `SyncStats` runs last because it builds the stat list
 * from the columns filled in before it.
 */
#include "data/design/enemies/EnemyExcelLevelData.h"

#include "data/design/enemies/DataConverter.h"
#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"

namespace data {

namespace {

constexpr float kNoValue = -1.0f;

template <class T>
T Require(std::optional<T> value, std::string_view cell) {
    if (!value) throw std::invalid_argument(fmt::format("The enemy sheet's cell '{}' cannot be read.", cell));
    return *value;
}

int WholeNumber(std::string_view cell) {
    return ClampToInt(Require(ParseInteger(cell), cell));
}

float Number(std::string_view cell) {
    return static_cast<float>(Require(ParseNumber(cell), cell));
}

// An attack speed of "Null" becomes -1, which `SyncStats` leaves out of the stat list.
float OptionalNumber(std::string_view cell) {
    return cell == "Null" ? kNoValue : Number(cell);
}

} // namespace

EnemyLevelData EnemyExcelLevelData::ToLevelData() const {
    EnemyLevelData row;
    row.EnemyName = EnemyName;
    row.EnemyType = Require(ParseEnum<data::EnemyType>(EnemyName), EnemyName);
    row.Level = WholeNumber(Level);
    row.MaxHealth = Number(MaxHealth);
    row.Damage = Number(Damage);
    row.AttackSpeed = OptionalNumber(AttackSpeed);
    row.MovementSpeed = DataConverter::SpeedConverter(MovementSpeed);
    row.IsFlying = Flying != "FALSE";
    row.SkinOrder = WholeNumber(Skin);
    row.Target = DataConverter::TargetTypeConverter(Target);
    row.SpecialStat = OptionalNumber(SpecialStat);
    row.Range = Range;
    row.SyncStats();
    return row;
}

} // namespace data
