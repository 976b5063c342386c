#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace support {

class Harness;

/// `fresh` is the deck after the tutorial; `fair` is what three won runs of each earlier chapter, and their chests,
/// can buy; `max` is everything at the top.
ENUM(Strength, fresh = 0, fair = 1, max = 2)

inline constexpr int kRunsOfEachChapter = 3;

struct CardGrade {
    data::RarityType rank = data::RarityType::Common;
    /// Counted from 0.
    int level = 0;
};

struct Contender {
    /// Counted from 0.
    int chapter = 0;
    Strength strength = Strength::fresh;
    /// Names of towers and abilities that replace the deck's. Each gets the rank and level of its middling card.
    std::vector<std::string> deck = {};
    /// Replaces the rank and level of every card in the deck.
    std::optional<CardGrade> grade = {};
    /// How many chapters a `fair` player has behind him, if not those before this one.
    std::optional<int> chaptersWon = {};
    bool isEpic = false;
    /// Multiplies the health of enemies and bosses.
    float toughness = 1;
    /// Multiplies their damage, and the health of the hall with it, so that only troops and walls feel it.
    float ferocity = 1;
};

/// Installs a player of that strength and boots the game into the chapter's battle.
void BootToBattle(Harness& game, const Contender& contender);
/// Gives the profile in force, that of a new player, that strength. Call it from `PlayerSetup::edit`.
void GiveStrength(Harness& game, const Contender& contender);
/// Pays one won run of the chapter, and opens its chest.
void WinChapter(Harness& game, int chapter);
/// All that wait in the slots, at once and for free.
void OpenChests(Harness& game);
/// Merges, equips the best cards, and buys the cheapest upgrades until nothing more can be paid for.
void ImproveDeckAndHall();

} // namespace support
