/*
 * Walks through the sandbox store sheet, a rewarded ad and the ad section popup over an empty
 * scene, with a picture at each stop. The store sheet and the ad are each dismissed by a tap
 * before the next thing opens.
 */
#include "app/NavigationManager.h"
#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"
#include "monetization/ads/AdManager.h"
#include "playtest/Playtest.h"
#include "sandbox/ads/AdPlayer.h"
#include "support/Boot.h"
#include "support/Finger.h"

namespace playtest {

using namespace monetization;

namespace {

void Monetization(support::Harness& game) {
    support::BootToEmptyScene(game);
    support::Finger finger(game);

    AppServiceLocator::Require<IIapService>().Purchase("season_pass_legendary", {}, {});
    game.Step(2);
    TakePicture(game, "sandbox-store");
    finger.Tap("StoreSheet/cancel");

    AdManager::Instance()->DisplayAd(AdType::Rewarded, AdZoneType::Gem, {});
    // Half the ad's length catches it still running; the full length waited afterwards makes one
    // and a half in total, well past its end.
    game.Wait(sandbox::AdPlayer::kRewardedSeconds / 2);
    TakePicture(game, "sandbox-ad");
    game.Wait(sandbox::AdPlayer::kRewardedSeconds);
    TakePicture(game, "sandbox-ad-watched");
    finger.Tap("SandboxAd/continue");

    app::NavigationManager::Instance()->ShowPopup(app::UIScreenName::AdSectionPopup);
    game.Wait(1);
    TakePicture(game, "no-ads");
}

const GalleryEntry kMonetization({"monetization", Monetization});

} // namespace
} // namespace playtest
