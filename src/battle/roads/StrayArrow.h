#pragma once

#include "foundation/Prelude.h"

namespace battle {

class Road;

/// Marks the open end of a path while cards are on offer.
class StrayArrow : public Component {
public:
    void PlaceOnRoad(const Road& road);
    void RemoveFromRoad();
};

} // namespace battle
