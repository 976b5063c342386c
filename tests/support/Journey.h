#pragma once

#include "engine/core/DateTime.h"
#include "support/BattleClock.h"
#include "support/MenuPlayer.h"

namespace support {

/// What a journey got to do.
struct JourneyReport {
    int battles = 0;
    int wins = 0;
    int resumed = 0;
    int pagesVisited = 0;
    int chestsWaitedFor = 0;
    int chestsSpedUp = 0;
    int chestsBought = 0;
};

/// A new player's first days, by touch: the tutorial, the menu's pages, battles, and the chests that they bring. The
/// first battle is interrupted and resumed, and the second is lost on purpose. It throws when the game leaves it stuck,
/// or when a balance does not add up.
class Journey {
public:
    explicit Journey(Harness& game) : game(game), finger(game), player(game) {}

    JourneyReport Play(int battles);

private:
    void SwipeThroughPages();
    void FillDeck();
    void PickChapter(int chapter);
    void PlayBattle(bool interrupt, bool idle);
    void ComeBackAfter(engine::TimeSpan away);

    void TendChests();
    void TendChest(size_t slot);
    void PressInPanel(size_t slot, const std::string& button);
    void SpeedUp(size_t slot);
    /// With no button, the chest must be ready.
    void OpenChest(size_t slot, const std::string& button = {}, int price = 0);
    void CheckHeader();
    void Picture(const std::string& name);

    Harness& game;
    BattleClock clock{game};
    Finger finger;
    MenuPlayer player;
    JourneyReport report;
};

} // namespace support
