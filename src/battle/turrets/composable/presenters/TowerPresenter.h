#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;

/// The base of the small components that show something of their tower. They listen to it while they are enabled.
class TowerPresenter : public Component {
public:
    void OnEnabled() final;
    void OnDisabled() final;

protected:
    virtual void Attach(BaseTurret& tower) = 0;
    virtual void Detach(BaseTurret& tower) = 0;

    /// The nearest tower above, unless it is set.
    OptionalRef<BaseTurret> owner;

private:
    FIELDS(owner)
};

} // namespace battle
