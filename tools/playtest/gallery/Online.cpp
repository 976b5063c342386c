/*
 * Photographs the profile recovery popup in two situations: a far more advanced profile offered
 * against the current one, and a loan whose player id differs from the account's Game Center id.
 * Both boot an empty scene, alter profile data, then activate and initialise the popup by hand.
 */
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "online/cloudsave/RecoveryProfilePopup.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"

namespace playtest {

using namespace data;

namespace {

void ProfileRecovery(support::Harness& game) {
    support::BootToEmptyScene(game);
    // Built from a clone, so the two profiles handed to the popup differ only in the progress and
    // earnings raised below.
    const auto veteran = std::make_shared<UserProfile>(Clone(CurrentProfile()));
    veteran->progressionData->lastUnlockedChapter = 11;
    veteran->progressionData->lastUnlockedEpicChapter = 3;
    veteran->progressionData->playerLevel.totalExperience = 5'000;
    veteran->earnedCoin = 128'400;
    veteran->earnedGem = 2'350;

    const auto popup = AppData::Instance()->RecoveryProfilePopup()->GetComponent<online::RecoveryProfilePopup>();
    popup->SetActive(true);
    popup->Init(Hub().userProfile, veteran, nullptr, nullptr);
    game.Step();
    TakePicture(game, "online-recovery");
    popup->ChooseDevice();
    game.Wait(1);
    TakePicture(game, "online-recovery-confirmation");
}

void RecoveryBesideAnothers(support::Harness& game) {
    support::BootToEmptyScene(game);
    // Both ids are set before the clone is made further down, so the second profile carries the
    // loan to "ann" as well.
    CurrentProfile().loan.playerId = "ann";
    CurrentAccount().gameCenterId = "ben";
    const auto popup = AppData::Instance()->RecoveryProfilePopup()->GetComponent<online::RecoveryProfilePopup>();
    popup->SetActive(true);
    popup->Init(Hub().userProfile, std::make_shared<UserProfile>(Clone(CurrentProfile())), nullptr, nullptr);
    game.Step();
    TakePicture(game, "online-recovery-anothers");
}

const GalleryEntry kRecovery({"online-recovery", ProfileRecovery});
const GalleryEntry kRecoveryBesideAnothers({"online-recovery-anothers", RecoveryBesideAnothers});

} // namespace
} // namespace playtest
