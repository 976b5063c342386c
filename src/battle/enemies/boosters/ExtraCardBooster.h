#pragma once

#include "battle/enemies/boosters/BaseBooster.h"

namespace battle {

/// Queues one more card offer.
class ExtraCardBooster : public BaseBooster {
public:
    void Action() override;
};

} // namespace battle
