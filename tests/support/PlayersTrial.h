#pragma once

#include "data/enums/ESaveJsonKey.h"
#include "engine/core/Random.h"
#include "support/Finger.h"

#include <map>

namespace support {

/// Three players share a phone, and two of them have a cloud save from a phone of their own. At every start one of them
/// is signed in, or nobody, while the cloud and the date fail now and then; on Android the connection may come while he
/// is in the menu. Whoever is asked which save to keep answers at random. It throws unless he is asked once and the
/// game goes on with that save, nobody comes back to less than he left, what a player bought stays his alone, no
/// balance is negative, and his cloud save is written over only with his consent.
class PlayersTrial {
public:
    PlayersTrial(Harness& game, uint64_t seed);

    void Play(int visits);

private:
    void TakeNewPhone(const std::string& firstPlayer);
    void Visit(const std::string& visitor, bool hasFaults);
    void SetUpWorld(bool hasFaults);
    void Start();
    bool HasArrived();
    /// He is in the menu, and what the cloud did not do at the start can now be done.
    void Reconnect();
    void Stay();
    void AnswerQuestions();
    void CheckArrival();
    /// Whoever gets his own save back unasked can still pay what he could.
    void CheckGemsLeft();
    void PlayOn();
    void CheckCloud();
    std::string InCloud(data::ESaveJsonKey document);
    int64_t ExperienceInCloud();
    /// Of the player's own save, which may be ahead of the cloud's.
    int64_t OwnExperience();

    Harness& game;
    Finger finger;
    engine::Rng random;
    const bool isIos;
    /// What a player bought elsewhere is not known here until his cloud has been read.
    bool mayBuy = false;

    /// Of the device's save.
    int64_t experience = 0;
    /// Gems, by player.
    std::map<std::string, int64_t> bought;
    /// The experience that each player's cloud held when it was last seen.
    std::map<std::string, int64_t> inCloud;
    /// The last player whose cloud has met the device's save, or who began it.
    std::string settledWith;
    /// The experience of each player's own save when it was last played on this phone.
    std::map<std::string, int64_t> left;
    /// The gems that he had then.
    std::map<std::string, int64_t> gemsLeft;
    // In this visit:
    std::string player;
    bool readsFail = false;
    bool hasAnswered = false;
    int64_t experienceAtStart = 0;
};

} // namespace support
