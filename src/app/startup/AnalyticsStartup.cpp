/*
 * Boots the analytics manager, then the attribution bootstrap, and then tells two listeners, the
 * Firebase provider and the remote configuration handler, that the platform is ready. With no
 * manager nothing happens; with too little storage the manager is booted disabled for the session,
 * and neither attribution nor the listeners are reached. The listeners run in a detached task, so
 * `StartAnalytics` does not await their set-up.
 */
#include "app/startup/AnalyticsStartup.h"

#include "app/startup/AndroidStorageGuard.h"
#include "app/startup/IAnalyticsPlatformInitListener.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"
#include "monetization/analytics/AnalyticManager.h"
#include "monetization/analytics/AppsFlyerRoi360Bootstrap.h"
#include "monetization/analytics/IAnalytics.h"
#include "online/remoteconfig/IRemoteConfigHandler.h"

namespace app {
namespace {

using monetization::AnalyticManager;
using Listener = Ref<IAnalyticsPlatformInitListener>;

void StartAttribution() {
    if (const auto bootstrap = monetization::AppsFlyerRoi360Bootstrap::Instance())
        bootstrap->Initialize();
    else
        Log::Error("The attribution bootstrap component is missing from the boot object; add it before a build.");
}

// Takes the list by value, because the detached task may outlive the caller's vector.
Task<> AnalyticsPlatformInitializerAsync(std::vector<Listener> listeners) {
    BetterDebug::Log("The analytics platform's listeners are subscribed.");
    for (const Listener& listener : listeners) {
        if (!listener) {
            Log::Error("An initialization listener of the analytics platform is missing.");
            continue;
        }
        const IAnalyticsPlatformInitListener& target = *listener;
        const std::string name = TypeName(typeid(target));
        try {
            // Each listener is awaited before the next begins, and the catch inside the loop keeps
            // one failure from costing the other its turn.
            co_await listener->OnInitDoneAsync();
        } catch (const std::exception& error) {
            Log::Error(fmt::format("{} failed to initialize: {}", name, error.what()));
        }
    }
}

} // namespace

void StartAnalytics() {
    const Ref<AnalyticManager> analytics = AnalyticManager::Instance();
    if (!analytics) return;
    if (!AndroidStorageGuard::HasSufficientStorage()) {
        analytics->BootDisabledForSession();
        AndroidStorageGuard::ShowWarningIfNeeded();
        return;
    }
    analytics->Boot();
    RunGuarded({}, StartAttribution); // No outside service may hold up the boot.

    const auto provider = analytics->FindAnalytic(monetization::AnalyticProviderConstants::Firebase);
    const auto remoteConfig = AppServiceLocator::Get<online::IRemoteConfigHandler>();
    // The cast gives null when the handler is absent or is no such listener; the loop then logs it
    // and moves on.
    StartDetached(
        AnalyticsPlatformInitializerAsync({provider.As<IAnalyticsPlatformInitListener>(),
                                           dynamic_cast<IAnalyticsPlatformInitListener*>(remoteConfig.get())}));
}

} // namespace app
