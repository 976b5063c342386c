#pragma once

#include "features/seasonpass/service/SeasonPassActionResult.h"
#include "features/seasonpass/service/SeasonPassSnapshot.h"
#include "features/seasonpass/track/SeasonPassTrackBinding.h"
#include "menu/frame/WholeScreenMenu.h"

namespace engine {
class Button;
} // namespace engine

namespace features {

class SeasonPassHeaderView;
class SeasonPassMotionController;
class SeasonPassPaidTrackOfferView;
class SeasonPassRewardTrackView;

/// The season pass page. It shows the service's snapshots, forwards the player's requests, and animates level rises.
class SeasonPassScreen : public menu::WholeScreenMenu {
public:
    /// Shows what an action granted, and then its message if it has one.
    static void HandleActionResult(const SeasonPassActionResult& result);
    /// Translates the message if it has a text; a blank one shows nothing.
    static void ShowToast(const std::string& message);
    static Task<> WaitForProgressAnimationAsync();
    /// Builds the page and its rows without showing them.
    static void Prepare();

    app::UIScreenName Name() const override { return app::UIScreenName::SeasonPassMenu; }
    void Show(ScreenDataPtr data) override;
    void Hide() override { RestorePersistentNavigation(); }

    void OnCreated() override;
    void OnDisabled() override;

private:
    void Refresh(const SeasonPassSnapshot& newSnapshot);
    void ShowOffers();
    SeasonPassTrackBinding MakeBinding(int reachedLevel);
    void HandleStateChanged(const SeasonPassSnapshot& newSnapshot);
    Task<> PlayQueuedProgressAnimationsAsync();
    Task<> AdvanceToAsync(SeasonPassSnapshot target);
    void RebindRows(int reachedLevel);
    void UpdateTrackInteraction();
    Task<> RunClockAsync();
    Task<> ClaimRewardAsync(SeasonPassTrack track, int level);
    Task<> ClaimExtraRewardAsync();
    void OpenStepUpPopup();

    static inline Ref<SeasonPassScreen> visibleInstance;

    Ref<SeasonPassHeaderView> headerView;
    Ref<SeasonPassRewardTrackView> rewardTrackView;
    Ref<SeasonPassMotionController> motionController;
    Ref<SeasonPassPaidTrackOfferView> epicOfferView;
    Ref<SeasonPassPaidTrackOfferView> legendaryOfferView;
    Ref<Button> backButton;
    FIELDS(headerView, rewardTrackView, motionController, epicOfferView, legendaryOfferView, backButton)

    SeasonPassSnapshot snapshot;
    /// The newest state that the running level rise has not shown yet.
    std::optional<SeasonPassSnapshot> queuedProgressSnapshot;
    bool progressAnimationPlaying = false;
    bool extraRewardClaimInProgress = false;
};

} // namespace features
