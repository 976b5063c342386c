#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// A header that collected coins, gems and experience can fly to.
class ICurrencyHeader {
public:
    virtual ~ICurrencyHeader() = default;
    virtual Ref<Transform> CoinTarget() const = 0;
    virtual Ref<Transform> GemTarget() const = 0;
    virtual Ref<Transform> XpTarget() const = 0;

    // Only a header with an experience bar has something to show.
    virtual void PrepareProfileXpAnimation() {}
    virtual Task<> PlayProfileXpAnimation() { co_return; }
};

} // namespace battle
