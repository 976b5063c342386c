/*
 * Numbers the road shapes, obstacle sizes and weathers of the board. In each enum 0 is None, so a
 * zeroed value never names a real piece.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(RoadType, None = 0, LeftL = 1, RightL = 2, LongCorner = 3, SmallCorner = 4, Shift = 5, Shift2 = 6, Straight = 7,
     DoubleStraight = 8, U = 9)

ENUM(ObstacleTypes, None = 0, Misc1X1 = 1, Misc2X2 = 2)

ENUM(WeatherType, None = 0, Spring = 1, Desert = 2, Snowy = 3, Autumn = 4, Rainy = 5, Magma = 6, Ice = 7, Star = 8,
     Dirt = 9, Pumpkin = 10, Gold = 11, Poisen = 12, Simple = 13)

} // namespace data
