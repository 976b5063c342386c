#include "data/AppData.h"
#include "data/design/chapters/GameLevelResources.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"

namespace playtest {

namespace {

constexpr double kBannerSeconds = 5;

/// Every layout of every chapter, as its battle opens.
void Boards(support::Harness& game) {
    support::BootToEmptyScene(game);
    std::vector<support::BattleSetup> boards;
    for (const auto& chapter : data::AppData::Instance()->gameLevelResources->chapterConfig) {
        for (int layout = 0; layout < std::ssize(chapter->layoutConfig.levelLayouts); ++layout)
            boards.push_back({.chapter = chapter->season, .layout = layout});
    }
    for (const support::BattleSetup& board : boards) {
        game.Reinstall();
        support::BattleDriver(game).Start(board);
        game.Wait(kBannerSeconds);
        TakePicture(game, fmt::format("campaign-{:02}-{}", board.chapter + 1, board.layout + 1));
    }
}

/// The first offer over a small board, the widest, and those whose hall stands lowest.
void Offers(support::Harness& game) {
    for (const int chapter : {1, 3, 4, 13}) {
        game.Reinstall();
        support::BattleDriver(game).Start({.chapter = chapter - 1, .waves = true});
        game.Wait(kBannerSeconds);
        TakePicture(game, fmt::format("campaign-offer-{:02}", chapter));
    }
}

const GalleryEntry kOffers({"campaign-offers", Offers});
const GalleryEntry kBoards({"campaign-boards", Boards});

} // namespace

} // namespace playtest
