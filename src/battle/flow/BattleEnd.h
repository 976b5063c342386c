#pragma once

#include "app/time/TimeScaleHandler.h"
#include "data/rewards/DataRewardResult.h"
#include "foundation/Prelude.h"

namespace battle {

class GameManager;

/// What follows a win, a loss or a revive: the rewards and the finish screen, or the blow that thins the field.
class BattleEnd : public Component {
public:
    void Begin(bool isWin) { Start(isWin ? OnVictory() : LoseCondition()); }
    void Revive();
    float ReviveDamage() const;
    /// Hits the units that are alive now, a few in each frame.
    static Task<> ApplyHeavyDamageToEnemies(float amount, bool isCrit);
    /// Without rewards.
    static void InstantKillAllEnemies();

private:
    Task<> OnVictory();
    Task<> LoseCondition();
    std::optional<DataRewardResult> HandleWinReward();
    DataRewardResult HandleLossReward();
    Task<> ClearScreenForFinish();

    Ref<GameManager> game;
    // Both in real seconds.
    float delayBeforeHideUI = 1;
    int gameEndDelayInSeconds = 1;
    /// A percentage of the boss's health.
    float reviveDamageModifier = 40;
    FIELDS(game, delayBeforeHideUI, gameEndDelayInSeconds, reviveDamageModifier)

    app::TimeHold finish;
};

} // namespace battle
