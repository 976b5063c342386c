/*
 * Photographs the menu's tutorials as a player meets them. Each gallery entry hands ShowSteps a
 * differently prepared player; ShowSteps boots the main menu, hooks the menu player's guide
 * callback and lets Settle work through the guides, with one last picture once the menu is quiet.
 */
#include "data/records/TutorialState.h"
#include "playtest/Playtest.h"
#include "support/GuidedPlayers.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

#include <fmt/format.h>

namespace playtest {
namespace {

using data::TutorialKeys;

void ShowSteps(support::Harness& game, const char* name, const support::PlayerSetup& setup) {
    support::BootTo(game, foundation::SceneType::MainMenu, setup);
    support::MenuPlayer player(game);
    int step = 0;
    // Must be set before Settle, because the guide pictures are taken from inside that call. The
    // counter starts at 0 and is padded to two digits, giving guides-first-00, guides-first-01 and
    // so on.
    player.onGuideStep = [&] { TakePicture(game, fmt::format("{}-{:02}", name, step++)); };
    player.Settle();
    TakePicture(game, fmt::format("{}-end", name));
}

void ShowFirstGuides(support::Harness& game) {
    ShowSteps(game, "guides-first", support::NewcomerToTheMenu());
}

void ShowLaterGuides(support::Harness& game) {
    ShowSteps(game, "guides-later",
              support::PlayerDueFor({TutorialKeys::MilestoneReward, TutorialKeys::FreeGem, TutorialKeys::Merge}));
}

void ShowSkillGuide(support::Harness& game) {
    ShowSteps(game, "guides-skill", support::PlayerDueFor({TutorialKeys::UpgradeSkill}, 2));
}

void ShowOfflineGuide(support::Harness& game) {
    ShowSteps(game, "guides-offline", support::PlayerDueFor({TutorialKeys::OfflineEarning}, 3));
}

const GalleryEntry offline({"guides-offline", ShowOfflineGuide});
const GalleryEntry first({"guides-first", ShowFirstGuides});
const GalleryEntry later({"guides-later", ShowLaterGuides});
const GalleryEntry skill({"guides-skill", ShowSkillGuide});

} // namespace
} // namespace playtest
