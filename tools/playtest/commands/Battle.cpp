/*
 * Lets a robot play one chapter and reports how the battle went as JSON. The arguments become a
 * contender, with which the game boots into the battle, and a play style for the robot; an unknown
 * strength, style or card grade throws. While the robot plays, a callback handed to it takes
 * pictures. The deck is read before the battle, but earnings and damage are read from the battle's
 * own services after it, so those steps cannot change places.
 */
#include "playtest/Playtest.h"

#include "battle/damage/DamageStatsService.h"
#include "battle/roads/PathManager.h"
#include "data/CurrentSave.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/core/Strings.h"
#include "playtest/Measuring.h"
#include "support/BattleRobot.h"
#include "support/PlayerStrength.h"

namespace playtest {
namespace {

using namespace battle;

constexpr double kSecondsBetweenPictures = 20;

/// As in "Rare 15".
support::CardGrade ReadGrade(const std::string& text) {
    const auto words = Split(text, " ");
    const auto rank = words.size() == 2 ? ParseEnum<RarityType>(words[0]) : std::nullopt;
    const auto level = rank ? ParseInteger(words[1]) : std::nullopt;
    // A wrong number of words or an unknown rank leaves `level` empty too, so this one test covers
    // every way to fail.
    if (!level || *level < 1) throw std::invalid_argument("--cards takes a rank and a level, such as \"Rare 15\"");
    // Levels are written from 1 and stored from 0, so "Rare 15" becomes Rare with level 14.
    return {*rank, static_cast<int>(*level) - 1};
}

support::Contender ReadContender(const Arguments& arguments) {
    const auto strength = ParseEnum<support::Strength>(arguments.Text("strength", "fresh"));
    if (!strength) throw std::invalid_argument("--strength takes fresh, fair or max");
    // Chapters are also counted from 1 outside and from 0 inside: --chapter 3 gives 2, and no
    // argument gives 0.
    support::Contender contender{.chapter = arguments.Integer("chapter", 1) - 1, .strength = *strength};
    const std::string deck = arguments.Text("deck");
    for (const std::string_view name : Split(deck, ",")) {
        // An empty name, as between the commas of "Laser,,Shield", is skipped and does not become
        // a card.
        if (!name.empty()) contender.deck.emplace_back(name);
    }
    // The grade and the chapters won are set only if they were given, so that otherwise the
    // contender keeps its own defaults.
    if (arguments.Has("cards")) contender.grade = ReadGrade(arguments.Text("cards"));
    if (arguments.Has("chapters-won")) contender.chaptersWon = arguments.Integer("chapters-won", 0);
    contender.isEpic = arguments.Has("epic");
    // Percent becomes a factor, so 150 gives 1.5. The cast comes before the division, as whole
    // numbers would turn 50 into 0.
    contender.toughness = static_cast<float>(arguments.Integer("toughness", 100)) / 100;
    contender.ferocity = static_cast<float>(arguments.Integer("ferocity", 100)) / 100;
    return contender;
}

support::PlayStyle ReadStyle(const Arguments& arguments) {
    const auto style = ParseEnum<support::PlayStyle>(arguments.Text("style", "sensible"));
    if (!style) throw std::invalid_argument("--style takes sensible, careless or idle");
    return *style;
}

Json DescribeDeck() {
    Json deck;
    const auto add = [&](const auto& card) {
        // The level is put back to counting from 1, so a card shows in the form that --cards
        // takes.
        deck.Set(EnumName(card->CardType()), fmt::format("{} {}", card->rarityType, card->level + 1));
    };
    std::ranges::for_each(CurrentDeck().PlayerTurrets->Items(), add);
    std::ranges::for_each(CurrentDeck().PlayerAbilities->Items(), add);
    return deck;
}

/// For each kind of tower and ability: its damage, and how often it was placed or used.
void AddDamage(Json& report) {
    Json damage = Json::MakeObject(), placed = Json::MakeObject();
    for (const DamageStatsEntry& entry : DamageStatsService::GetSnapshot().Entries) {
        // An entry belongs either to a tower or to an ability; one without a tower type is named
        // by its ability.
        const bool isTower = entry.TurretType != TurretType::None;
        const std::string name = isTower ? EnumName(entry.TurretType) : EnumName(entry.AbilityType);
        damage.Set(name, static_cast<int64_t>(entry.TotalDamage));
        placed.Set(name, entry.TotalPlacedCount);
    }
    report.Set("damage", damage);
    report.Set("placed", placed);
}

/// What was earned of what the battle had to give.
void AddEarnings(Json& report) {
    economy::BattleRewards& rewards = economy::RewardSystem::Instance()->Battle();
    economy::PrintDrops& prints = rewards.Prints();
    const auto add = [&report](const char* name, int64_t earned, int planned) {
        report.Set(name, fmt::format("{} of {}", earned, planned));
    };
    // Coins are rounded to whole ones to fit `add`, while for prints the length of the committed
    // list is the number earned.
    add("coins", RoundToInt(rewards.CollectedCoins()), rewards.FullCoin());
    // The battle has ended, so these add nothing to the stocks any more.
    add("blueprints", prints.CommitEarnedBlueprintRewards().size(), prints.FullBlueprintReward());
    add("greenprints", prints.CommitEarnedGreenprintRewards().size(), prints.FullGreenprintReward());
}

Json Battle(support::Harness& game, const Arguments& arguments) {
    support::BootToBattle(game, ReadContender(arguments));
    const Json deck = DescribeDeck();

    double nextPicture = 0;
    const auto takePictures = [&] {
        // With `nextPicture` at 0 the first call takes a picture at once. One taken at second 35
        // puts off the next to second 55 or later.
        if (Time::Now() < nextPicture) return;
        nextPicture = Time::Now() + kSecondsBetweenPictures;
        game.Shot(fmt::format("battle-{:02}", game.ShotCount()));
    };
    // The clocks start after booting, so loading is left out of both times. They are read again
    // after the last picture, so taking pictures is included.
    const double wallStart = WallSeconds(), threadStart = ThreadSeconds();
    support::BattleRobot robot(game, {.style = ReadStyle(arguments), .watch = takePictures});
    const support::BattleReport battle = robot.Play();
    game.Shot("battle-finish");

    Json report;
    report.Set("result", battle.isWin ? "Win" : "Lose");
    report.Set("game_seconds", Rounded(battle.gameSeconds, 1));
    report.Set("wall_seconds", Rounded(WallSeconds() - wallStart, 2));
    report.Set("cpu_seconds", Rounded(ThreadSeconds() - threadStart, 2));
    AddFrameCosts(report);
    report.Set("digest", battle.digest);
    report.Set("hall", Rounded(battle.hallShare, 3));
    report.Set("hall_lowest", Rounded(battle.lowestHallShare, 3));
    Json losses = Json::MakeObject();
    // JSON keys are text, so the wave's number is converted.
    for (const auto& [wave, loss] : battle.hallLosses)
        losses.Set(std::to_string(wave), Rounded(loss, 3));
    report.Set("hall_losses", losses);
    report.Set("lull", Rounded(battle.longestLull, 1));
    report.Set("lull_wave", battle.waveOfLongestLull);
    report.Set("wave", battle.wave);
    report.Set("waves", battle.waveCount);
    report.Set("road_cells", static_cast<int>(PathManager::Instance()->AllRoadObjects().size()));
    report.Set("deck", deck);
    // This has to come after the robot has played, because committing the prints leaves the stocks
    // alone only once the battle has ended.
    AddEarnings(report);
    AddDamage(report);
    return report;
}

// The names listed here must match the strings that ReadContender and ReadStyle ask for. "epic"
// takes no value and is only tested for being there.
const Command kBattle({"battle",
                       "Plays a chapter through the battle screen",
                       {{"chapter", "From 1"},
                        {"strength", "The cards of fresh, fair or max"},
                        {"chapters-won", "What a fair player has won, if not all chapters before"},
                        {"deck", "Cards to take into the deck, as in Laser,Shield"},
                        {"cards", "A rank and level for all cards, as in \"Rare 15\""},
                        {"toughness", "The enemies' health in percent"},
                        {"ferocity", "The enemies' damage in percent"},
                        {"style", "How the robot plays: sensible, careless or idle"}},
                       {{"epic", "Plays the Epic chapter"}},
                       Battle});

} // namespace
} // namespace playtest
