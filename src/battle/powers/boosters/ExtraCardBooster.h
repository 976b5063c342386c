#pragma once

#include "battle/powers/boosters/BaseBooster.h"

namespace battle {

/// Queues one more card offer.
class ExtraCardBooster : public BaseBooster {
public:
    void Action() override;
};

} // namespace battle
