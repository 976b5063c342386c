#include "app/time/TimeManager.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/time/UtilsService.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"

namespace app {
namespace {

constexpr double kBackgroundRetrySeconds = 3 * 60;
constexpr double kUnaskedRetrySeconds = 20;
constexpr double kLongestAnswerSeconds = 60;

Task<> WaitForSignal(Signal signal) {
    co_await signal;
}

using DateQuestion = Task<std::optional<DateTime>> (*)();

/// An answer may have waited while the game or the device slept, and then tells the date of hours ago. It is asked for
/// again.
Task<std::optional<DateTime>> AskForPresentDate(DateQuestion ask) {
    while (true) {
        const DateTime askedAt = Time::DeviceUtcNow();
        const std::optional<DateTime> date = co_await ask();
        const double waited = std::abs((Time::DeviceUtcNow() - askedAt).TotalSeconds());
        if (!date || waited < kLongestAnswerSeconds) co_return date;
    }
}

} // namespace

REGISTER_COMPONENT(TimeManager)

Task<bool> TimeManager::Init(bool allowUserPrompt, CancellationToken token) {
    const bool joins = running.has_value();
    if (joins && allowUserPrompt) _showConfirmationPanel = true;
    Task<> work = joins ? WaitForSignal(*running) : Synchronize(allowUserPrompt);
    if (!co_await RunUntilCancelled(std::move(work), token)) {
        BetterDebug::Log("TimeManager Init canceled.");
    } else if (joins && allowUserPrompt && !IsOnline().Value() && !IsOfflineByChoice()) {
        co_return co_await Init(true, token); // The one that was under way was quiet, and this player wants to know.
    }
    co_return IsOnline().Value();
}

Task<> TimeManager::Synchronize(bool allowUserPrompt) {
    running.emplace();
    SetSynchronising(true);
    const Finally releaseJoinedCallers([this] {
        SetSynchronising(false);
        std::exchange(running, std::nullopt)->Raise();
    });
    try {
        co_await SyncOrAskPlayer(allowUserPrompt);
    } catch (const std::exception& error) {
        BetterDebug::LogWarning(fmt::format("TimeManager Init failed: {}", error.what()));
        SetOnlineState(false);
    }
    SetInitialized(true);
}

Task<> TimeManager::SyncOrAskPlayer(bool allowUserPrompt) {
    if (allowUserPrompt) _showConfirmationPanel = true;
    CancelBackgroundRetry();
    while (!co_await TrySyncServerTime() && allowUserPrompt) {
        if (co_await ShowConfirmationPanelAsync() == ConfirmResult::Offline) {
            StartBackgroundRetry();
            co_return;
        }
    }
}

Task<bool> TimeManager::TrySyncServerTime() {
    if (co_await TrySource("WexalServer", AskForPresentDate(UtilsService::GetWexalDate))) co_return true;
    if (co_await TrySource("GoogleServer", AskForPresentDate(UtilsService::GetUtcTimeFromGoogle))) co_return true;
    SetOnlineState(false);
    co_return false;
}

Task<bool> TimeManager::TrySource(std::string name, Task<std::optional<DateTime>> source) {
    std::optional<DateTime> time;
    try {
        time = co_await source;
    } catch (const std::exception& error) {
        BetterDebug::LogWarning(fmt::format("{} time sync failed: {}", name, error.what()));
    }
    if (!time) co_return false;

    BetterDebug::Log("{}-UTC Now: {}", name, time->ToString());
    SetServerTime(*time);
    _showConfirmationPanel = true;
    CancelBackgroundRetry();
    co_return true;
}

Task<TimeManager::ConfirmResult> TimeManager::ShowConfirmationPanelAsync() {
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    if (navigation && navigation->IsShowLoading()) navigation->ShowLoading(false);
    const Ref<AppUI> appUI = AppUI::Instance();
    if (!appUI) throw std::runtime_error("AppUI is not available.");

    const bool wasLoading = MyScene::GetCurrentScene() == SceneType::Preload;
    const auto answer = std::make_shared<std::optional<ConfirmResult>>();
    appUI->ShowConfirmationPanel(
        "_CONNECTION_FAILED", [answer] { *answer = ConfirmResult::Retry; },
        [answer] { *answer = ConfirmResult::Offline; }, "_RETRY", "_PLAY_OFFLINE");
    const auto isAsking = [appUI, question = appUI->SecondaryQuestionId()] {
        return appUI && appUI->SecondaryQuestionId() == question;
    };
    const Finally withdraw([&] {
        if (isAsking()) appUI->HideSecondaryConfirmationPanel();
    });
    co_await While(isAsking);
    // A prompt that is gone or replaced counts as "Play offline". But the end of the loading takes it away before
    // anyone can read it, so the menu asks again, and at once: after another try it could come up in a battle.
    const bool wasUnread = wasLoading && !appUI;
    if (wasUnread && !*answer) co_return co_await ShowConfirmationPanelAsync();
    co_return answer->value_or(ConfirmResult::Offline);
}

void TimeManager::StartBackgroundRetry() {
    _showConfirmationPanel = false;
    SetOnlineState(false);
    CancelBackgroundRetry();
    RetryLater();
}

void TimeManager::RetryLater() {
    if (IsOnline().Value() || backgroundRetry.IsRunning()) return;
    backgroundRetry = Start(RetryConnectingInBackgroundAsync());
}

Task<> TimeManager::RetryConnectingInBackgroundAsync() {
    co_await RealSeconds(IsOfflineByChoice() ? kBackgroundRetrySeconds : kUnaskedRetrySeconds);
    backgroundRetry = {}; // No longer pending, so its own synchronisation does not cancel it.
    co_await Init(false);
    RetryLater();
}

void TimeManager::CancelBackgroundRetry() {
    std::exchange(backgroundRetry, {}).Cancel();
}

} // namespace app
