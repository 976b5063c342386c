#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;
class GameManager;

/// The switch card: the player chooses two towers, and they leap over each other.
class TowerSwap : public Component {
public:
    void SwapDeckItem();
    void Choose(Ref<BaseTurret> turret);
    /// False when the chosen towers cannot change places.
    bool SwapTurrets();
    bool CanSwap() const { return Refusal().empty(); }
    /// The text that says why they cannot.
    std::string_view Refusal() const;
    /// The two towers are in the air.
    bool IsExchanging() const { return exchange.IsAlive(); }
    void ForgetChoices();

private:
    void CloseCard();

    Ref<GameManager> game;
    FIELDS(game)

    Ref<BaseTurret> firstTurretSwap, secondTurretSwap;
    Tween exchange;
};

} // namespace battle
