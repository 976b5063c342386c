
#include "playtest/Playtest.h"
#include "support/Harness.h"
#include "support/TutorialPlayer.h"

#include <fmt/format.h>

namespace playtest {
namespace {

/// Every prompt of a new player's first battle.
void ShowFirstBattle(support::Harness& game) {
    support::TutorialPlayer player(game);
    player.onPrompt = [&](const std::string& prompt) {
        TakePicture(game, fmt::format("tutorial-{:02}-{}", player.answered.size(), prompt));
    };
    player.PlayFromInstall();
}

const GalleryEntry entry({"tutorial-battle", ShowFirstBattle});

} // namespace
} // namespace playtest
