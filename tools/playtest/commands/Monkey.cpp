/*
 * Boots the game for one of three player profiles, lets random touches run for some game minutes,
 * and reports the screens met, the moves made and the frame costs. The static Command at the end
 * ties the function to its name and options, so nothing here calls it directly.
 */
#include "playtest/Measuring.h"
#include "playtest/Playtest.h"

#include "support/Monkey.h"

namespace playtest {
namespace {

using engine::Json;
using support::MonkeyProfile;

constexpr int kDefaultMinutes = 5;

MonkeyProfile ReadProfile(const Arguments& arguments) {
    const std::string name = arguments.Text("profile", "new");
    if (name == "new") return MonkeyProfile::New;
    if (name == "middle") return MonkeyProfile::Middle;
    if (name == "late") return MonkeyProfile::Late;
    throw std::invalid_argument("--profile takes new, middle or late");
}

Json Monkey(support::Harness& game, const Arguments& arguments) {
    // The profile is read while the arguments of this call are formed, so a wrong name throws
    // before the game boots.
    support::BootForMonkey(game, ReadProfile(arguments));
    const support::MonkeyReport monkey = support::Monkey(game).Play(arguments.Integer("minutes", kDefaultMinutes));
    Json names = Json::MakeArray();
    for (const std::string& screen : monkey.screens)
        names.Push(screen);

    Json report;
    report.Set("screens", static_cast<int>(monkey.screens.size()));
    report.Set("screen_names", names);
    report.Set("moves", monkey.moves);
    AddFrameCosts(report);
    return report;
}

const Command kMonkey({"monkey",
                       "Touches at random for some game minutes, and must then get back to the menu",
                       {{"minutes", "Of game time, 5 by default"}, {"profile", "The player: new, middle or late"}},
                       {},
                       Monkey});

} // namespace
} // namespace playtest
