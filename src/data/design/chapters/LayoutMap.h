#pragma once

#include "data/design/chapters/LevelLayout.h"
#include "foundation/Prelude.h"

namespace data {

/// Fills a layout's records from its character map, or throws `JsonError`.
///
/// One character is one board cell. The top row lies farthest along +z, and the middle cell is the origin.
///
///     .  free tile          H  main hall (one cell or a block)     #  road of path 1     =  road of path 2
///     o  small obstacle     O  large obstacle (a 2x2 block)        - |  loose straight road      (blank)  no tile
///
/// A path starts beside the hall, never forks, and its open end points straight on. Each of its cells becomes one
/// piece, centred on the cell: unturned, a `Straight` joins the cell's -z and +z edges and a `SmallCorner` its -z and
/// +x edges. The hall's +z side faces path 1.
void ReadLayoutMap(LevelLayout& layout);

} // namespace data
