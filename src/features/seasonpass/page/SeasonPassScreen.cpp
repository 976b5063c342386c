#include "features/seasonpass/page/SeasonPassScreen.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "engine/core/Strings.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/page/SeasonPassHeaderView.h"
#include "features/seasonpass/page/SeasonPassMotionController.h"
#include "features/seasonpass/page/SeasonPassPaidTrackOfferView.h"
#include "features/seasonpass/popups/SeasonPassOfferPopup.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/track/SeasonPassRewardTrackView.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"

namespace features {

using app::NavigationManager;
using app::UIScreenName;

namespace {

/// State changes that arrive within this time are animated as one.
constexpr double kGatherSeconds = 0.22;

SeasonPassService& Pass() {
    return *SeasonPassService::Current();
}

void PurchaseTrack(SeasonPassTrack track) {
    NavigationManager::Instance()->ShowPopup(UIScreenName::SeasonPassOfferPopup,
                                             std::make_shared<SeasonPassOfferPopupData>(track));
}

void ShowRewardDetails(RewardType type, Vec2 screenPosition, int amount) {
    app::AppUI::Instance()->ShowRewardPopup(type, screenPosition, amount);
}

void ShowGrantedRewards(const SeasonPassActionResult& result) {
    const RewardItems& items = result.GrantedRewards.rewardItems;
    if (!items.empty() && NavigationManager::Instance())
        menu::RewardsPreviewPopup::Open(items, menu::CompleteRewardClaim);
}

} // namespace

REGISTER_COMPONENT(SeasonPassScreen)

void SeasonPassScreen::HandleActionResult(const SeasonPassActionResult& result) {
    ShowGrantedRewards(result);
    ShowToast(result.Message);
}

void SeasonPassScreen::ShowToast(const std::string& message) {
    if (!Trim(message).empty()) app::ShowToast(LocalizeOrKey(message));
}

Task<> SeasonPassScreen::WaitForProgressAnimationAsync() {
    while (visibleInstance && visibleInstance->progressAnimationPlaying)
        co_await NextFrame();
}

void SeasonPassScreen::OnCreated() {
    backButton->onClick.Subscribe(this, [] { ReturnTo(menu::kBattlePage); });
    epicOfferView->SetPurchaseAction([] { PurchaseTrack(SeasonPassTrack::Epic); });
    legendaryOfferView->SetPurchaseAction([] { PurchaseTrack(SeasonPassTrack::Legendary); });
    data::IIapService::OnProductsListed.Subscribe(this, &SeasonPassScreen::ShowOffers);
}

void SeasonPassScreen::Prepare() {
    const auto page = NavigationManager::Instance()->GetScreen<SeasonPassScreen>(UIScreenName::SeasonPassMenu);
    if (page) page->rewardTrackView->EnsureRows(SeasonPassService::Current()->Config().maximumLevel);
}

void SeasonPassScreen::Show(ScreenDataPtr) {
    visibleInstance = this;
    HidePersistentNavigation();
    headerView->HideInfo();
    if (!SeasonPassService::Current()) return;

    Pass().StateChanged.Unsubscribe(this);
    Pass().StateChanged.Subscribe(this, &SeasonPassScreen::HandleStateChanged);
    UpdateTrackInteraction();
    Refresh(Pass().GetSnapshot());
    StartRoutine(motionController->PlayEntranceAsync(snapshot.ReachedLevel, Pass().Config().maximumLevel));
    StartRoutine(RunClockAsync());
}

void SeasonPassScreen::OnDisabled() {
    if (SeasonPassService::Current()) Pass().StateChanged.Unsubscribe(this);
    queuedProgressSnapshot.reset();
    progressAnimationPlaying = false;
    extraRewardClaimInProgress = false;
    if (visibleInstance == this) visibleInstance = {};
    RestorePersistentNavigation();
}

void SeasonPassScreen::Refresh(const SeasonPassSnapshot& newSnapshot) {
    snapshot = newSnapshot;
    const SeasonPassConfigSO& config = Pass().Config();
    headerView->Bind(config, snapshot);
    ShowOffers();
    rewardTrackView->Bind(MakeBinding(snapshot.ReachedLevel), snapshot);
}

void SeasonPassScreen::ShowOffers() {
    const SeasonPassConfigSO& config = Pass().Config();
    epicOfferView->Bind(config.epicOffer, snapshot.EpicPassOwned);
    legendaryOfferView->Bind(config.legendaryOffer, snapshot.LegendaryPassOwned);
}

SeasonPassTrackBinding SeasonPassScreen::MakeBinding(int reachedLevel) {
    const SeasonPassTrackActions actions{
        .rewardClicked = [this](SeasonPassTrack track, int level) { StartRoutine(ClaimRewardAsync(track, level)); },
        .rewardDetailsRequested = ShowRewardDetails,
        .unlockNowRequested = [this] { OpenStepUpPopup(); },
        .extraRewardRequested = [this] { StartRoutine(ClaimExtraRewardAsync()); },
    };
    return {Pass().Config(), CurrentProfile().seasonPassState, reachedLevel, actions};
}

Task<> SeasonPassScreen::RunClockAsync() {
    while (true) {
        Pass().FollowCalendar();
        const SeasonPassSnapshot latest = Pass().GetSnapshot();
        // A refused request announces nothing, even if it was the one that ended the season.
        if (latest.SeasonKey != snapshot.SeasonKey) HandleStateChanged(latest);
        headerView->UpdateRemaining(snapshot.EndUtc);
        co_await RealSeconds(1);
    }
}

void SeasonPassScreen::HandleStateChanged(const SeasonPassSnapshot& newSnapshot) {
    if (!progressAnimationPlaying && newSnapshot.ReachedLevel <= snapshot.ReachedLevel) return Refresh(newSnapshot);
    queuedProgressSnapshot = newSnapshot;
    if (!progressAnimationPlaying) StartRoutine(PlayQueuedProgressAnimationsAsync());
}

Task<> SeasonPassScreen::PlayQueuedProgressAnimationsAsync() {
    progressAnimationPlaying = true;
    UpdateTrackInteraction();
    try {
        co_await RealSeconds(kGatherSeconds);
        while (queuedProgressSnapshot) {
            const SeasonPassSnapshot target = *std::exchange(queuedProgressSnapshot, std::nullopt);
            co_await AdvanceToAsync(target);
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    queuedProgressSnapshot.reset();
    progressAnimationPlaying = false;
    UpdateTrackInteraction();
    Refresh(Pass().GetSnapshot());
}

Task<> SeasonPassScreen::AdvanceToAsync(SeasonPassSnapshot target) {
    if (target.ReachedLevel <= snapshot.ReachedLevel) co_return Refresh(target);
    const SeasonPassConfigSO& config = Pass().Config();
    const std::function<void(int)> levelReached = std::bind_front(&SeasonPassScreen::RebindRows, this);
    co_await motionController->PlayProgressAdvanceAsync(config, snapshot, target, levelReached);
    Refresh(target);
    co_await rewardTrackView->ScrollToProgressAsync(target.ReachedLevel, config.maximumLevel, true);
}

void SeasonPassScreen::RebindRows(int reachedLevel) {
    rewardTrackView->BindRows(MakeBinding(reachedLevel));
}

void SeasonPassScreen::UpdateTrackInteraction() {
    rewardTrackView->SetInteractable(!progressAnimationPlaying && !extraRewardClaimInProgress);
}

Task<> SeasonPassScreen::ClaimRewardAsync(SeasonPassTrack track, int level) {
    const SeasonPassActionResult result = co_await Pass().ClaimRewardAsync(track, level);
    HandleActionResult(result);
}

Task<> SeasonPassScreen::ClaimExtraRewardAsync() {
    if (extraRewardClaimInProgress) co_return;
    extraRewardClaimInProgress = true;
    UpdateTrackInteraction();
    const Finally finish([this] {
        extraRewardClaimInProgress = false;
        if (rewardTrackView) UpdateTrackInteraction();
    });
    HandleActionResult(co_await Pass().ClaimExtraRewardAsync());
}

void SeasonPassScreen::OpenStepUpPopup() {
    if (Pass().GetSnapshot().ReachedLevel >= Pass().Config().maximumLevel) return;
    NavigationManager::Instance()->ShowPopup(UIScreenName::SeasonPassStepUpPopup);
}

} // namespace features
