/*
 * Turns the speed and target words of a sheet row into values by exact comparison; an unknown
 * target word gives `TargetType::None` instead of an error.
 */
#include "data/design/enemies/DataConverter.h"

namespace data::DataConverter {

float SpeedConverter(std::string_view speedType) {
    if (speedType == "Slow") return 0.29f;
    if (speedType == "Normal") return 0.33f;
    if (speedType == "Fast") return 0.38f;
    return 0;
}

TargetType TargetTypeConverter(std::string_view targetType) {
    if (targetType == "Air") return data::TargetType::Air;
    if (targetType == "Ground") return data::TargetType::Ground;
    return TargetType::None;
}

} // namespace data::DataConverter
