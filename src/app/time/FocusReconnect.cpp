/*
 * Synchronises the clock again when the app regains focus, the network returns or the date jumps.
 * The two per-frame checks call `OnAppFocus(true)`, so the three triggers share one path that
 * cancels a running attempt before starting a new one. `Reconnect` bounds the attempt with a
 * timeout and tidies up, while `Synchronize` decides whether the player sees a loading screen.
 */
#include "app/time/FocusReconnect.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/time/TimeManager.h"
#include "foundation/device/NetworkUtils.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/BoolText.h"

namespace app {
namespace {

bool IsClockOnline() {
    return TimeManager::IsOnline().Value();
}

bool IsInBattle() {
    const SceneType scene = MyScene::GetCurrentScene();
    return scene == SceneType::Game || scene == SceneType::Tutorial;
}

} // namespace

REGISTER_COMPONENT(FocusReconnect)

void FocusReconnect::OnFrame() {
    ReconnectIfNetworkReturned();
    ReconnectIfDateJumped();
}

void FocusReconnect::OnAppFocus(bool focused) {
    _isAppInFocus = focused;
    Log::Warning(fmt::format("[AppData] OnApplicationFocus: {}", BoolText(focused)));
    if (MyScene::GetCurrentScene() == SceneType::Preload) return;

    CancelFocusReconnect();
    if (focused) {
        attempt = Start(Reconnect());
        return;
    }
    TimeManager::SetSynchronising(true); // Until the player is back, the date may be changed unseen.
    if (AppUI::IsExist()) AppUI::Instance()->HideSecondaryConfirmationPanel();
}

void FocusReconnect::NoteReachability() {
    _lastInternetReachability = NetworkUtils::HasInternetConnection();
}

void FocusReconnect::ReconnectIfNetworkReturned() {
    // Read before `NoteReachability` overwrites it, so that the change from cut off to connected
    // triggers once and not on every connected frame.
    const bool wasCutOff = !_lastInternetReachability;
    NoteReachability();
    if (wasCutOff && _lastInternetReachability && _isAppInFocus && !IsClockOnline()) OnAppFocus(true);
}

void FocusReconnect::ReconnectIfDateJumped() {
    if (TimeManager::HasJumped() && _isAppInFocus && MyScene::GetCurrentScene() != SceneType::Preload) OnAppFocus(true);
}

void FocusReconnect::CancelFocusReconnect() {
    attempt.Cancel();
    // A cancelled attempt may not reach its own closing call, so the loading screen is taken down
    // here.
    ShowConnecting(false);
}

Task<> FocusReconnect::Reconnect() {
    if (!TimeManager::IsExist()) co_return;
    try {
        const std::optional<bool> synchronized = co_await WithTimeout(Synchronize(), FocusReconnectTimeoutSeconds);
        // An empty result counts as failure; a retry is requested only if the clock has not come
        // online all the same.
        if (!synchronized.value_or(false) && !IsClockOnline()) {
            Log::Warning(fmt::format("[AppData] Focus reconnect finished offline or timed out after {} seconds.",
                                     FocusReconnectTimeoutSeconds));
            TimeManager::Instance()->RetryLater();
        }
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[AppData] OnApplicationFocus error: {}", error.what()));
    }
    ShowConnecting(false);
}

Task<bool> FocusReconnect::Synchronize() {
    // A clock that was online gets one quiet try before the player is bothered, and a battle is never interrupted.
    if (IsClockOnline() || IsInBattle()) {
        if (co_await TimeManager::Instance()->Init(false)) co_return true;
        // Asked again because the scene may have changed during the wait; a player who has left
        // the battle goes on to the visible attempt.
        if (IsInBattle()) co_return false;
    }
    ShowConnecting(true);
    co_return co_await TimeManager::Instance()->Init(true);
}

void FocusReconnect::ShowConnecting(bool show) {
    if (show == _isShowingFocusReconnectLoading || !NavigationManager::IsExist()) return;
    const auto view =
        NavigationManager::Instance()->ShowLoading(show, show ? ELoadingType::Connection : ELoadingType::Normal);
    // Stays false when no view came back, so the next request to show tries again.
    _isShowingFocusReconnectLoading = show && view;
}

} // namespace app
