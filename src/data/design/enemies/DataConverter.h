#pragma once

#include "data/enums/EnemyTypes.h"

#include <string_view>

/// Spare: reads the words of an `EnemyExcelLevelData`. They must match exactly, case included.
namespace data::DataConverter {

/// 0 for an unknown word.
float SpeedConverter(std::string_view speedType);
TargetType TargetTypeConverter(std::string_view targetType);

} // namespace data::DataConverter
