#pragma once

#include <string_view>

namespace battle::Refusals {

// The texts that say why an item cannot stand on a spot.
inline constexpr std::string_view None;
inline constexpr std::string_view Taken = "_REFUSED_TAKEN";
inline constexpr std::string_view OffBoard = "_REFUSED_OFF_BOARD";
inline constexpr std::string_view RoadEnd = "_REFUSED_ROAD_END";
inline constexpr std::string_view Apart = "_REFUSED_APART";
inline constexpr std::string_view FarFromRoad = "_REFUSED_FAR_FROM_ROAD";
inline constexpr std::string_view OffRoad = "_REFUSED_OFF_ROAD";
inline constexpr std::string_view Facing = "_REFUSED_FACING";
inline constexpr std::string_view TowerRange = "_REFUSED_TOWER_RANGE";
inline constexpr std::string_view Land = "_REFUSED_LAND";
inline constexpr std::string_view Road = "_REFUSED_ROAD";
inline constexpr std::string_view Flag = "_REFUSED_FLAG";
inline constexpr std::string_view NoTower = "_REFUSED_NO_TOWER";
inline constexpr std::string_view Swap = "_REFUSED_SWAP";

} // namespace battle::Refusals
