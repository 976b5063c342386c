#pragma once

#include "engine/core/Random.h"
#include "support/BattleDriver.h"
#include "support/Finger.h"

#include <map>

namespace support {

/// Plays short battles, in which it buys, refreshes, revives, wins, loses and leaves at random, and kills the game
/// after any write to the disk. It throws unless the next start finds the player as he was before the battle, at its
/// saved run or after its end, with what he had paid and earned by then.
class BattleSaveTrial {
public:
    BattleSaveTrial(Harness& game, uint64_t seed);
    ~BattleSaveTrial();

    void Play(int moves);

private:
    class Recorder;
    using Disk = std::map<std::string, std::shared_ptr<const std::string>>;

    /// What a start of the game finds.
    struct Start {
        /// Of the run that can be resumed, if any.
        size_t run = 0;
        std::string goods;

        bool operator==(const Start&) const = default;
    };

    static Start Describe(const std::string& run);
    static Start DescribeWithRun();
    void StartBattle();
    void Move();
    void Fight();
    void Observe();
    Start DescribeStartFrom(const Disk& found);
    void CheckStart(const Start& found, const Start& expected) const;
    void Kill();
    void CheckPurchases();
    void UseRecorder(const Disk& content);

    Harness& game;
    BattleDriver driver{game};
    Finger finger{game};
    engine::Rng random;
    std::shared_ptr<Recorder> disk;
    /// The state in which a killed game must be found again.
    Start resting;
    std::string lastRun;
    std::string lastGoods;
    std::string lastMove;
    bool isFighting = false;
};

} // namespace support
