/*
 * Boots analytics, then attribution, and then tells two listeners that the platform is ready.
 * Short storage ends this early, with analytics disabled for the session; without a manager
 * nothing happens at all. The listeners are awaited one after another in a detached task, so the
 * caller does not wait for them to finish.
 */
#include "boot/AnalyticsStartup.h"

#include "analytics/AnalyticManager.h"
#include "analytics/AppsFlyerRoi360Bootstrap.h"
#include "analytics/IAnalytics.h"
#include "analytics/IAnalyticsPlatformInitListener.h"
#include "boot/AndroidStorageGuard.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"
#include "online/remoteconfig/IRemoteConfigHandler.h"

namespace boot {
namespace {

using analytics::AnalyticManager;
using Listener = Ref<analytics::IAnalyticsPlatformInitListener>;

void StartAttribution() {
    if (const auto bootstrap = analytics::AppsFlyerRoi360Bootstrap::Instance())
        bootstrap->Initialize();
    else
        Log::Error("The attribution bootstrap component is missing from the boot object; add it before a build.");
}

Task<> AnalyticsPlatformInitializerAsync(std::vector<Listener> listeners) {
    BetterDebug::Log("The analytics platform's listeners are subscribed.");
    for (const Listener& listener : listeners) {
        // The cast of the remote config service gives null when it is not such a listener; the
        // rest still get their turn.
        if (!listener) {
            Log::Error("An initialization listener of the analytics platform is missing.");
            continue;
        }
        const analytics::IAnalyticsPlatformInitListener& target = *listener;
        // Taken before the await, so that the error message does not need the listener afterwards.
        const std::string name = TypeName(typeid(target));
        // Caught for each listener, so that one that fails does not keep the next from starting.
        try {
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
    // Space that could not be measured counts as sufficient, so only a measured shortage turns
    // analytics off.
    if (!AndroidStorageGuard::HasSufficientStorage()) return analytics->BootDisabledForSession();
    analytics->Boot();
    RunGuarded({}, StartAttribution); // No outside service may hold up the boot.

    const auto provider = analytics->FindAnalytic(analytics::AnalyticProviderConstants::Firebase);
    const auto remoteConfig = AppServiceLocator::Get<online::IRemoteConfigHandler>();
    // The order matters: remote config is called only once the Firebase provider has finished or
    // failed.
    StartDetached(AnalyticsPlatformInitializerAsync(
        {provider.As<analytics::IAnalyticsPlatformInitListener>(),
         dynamic_cast<analytics::IAnalyticsPlatformInitListener*>(remoteConfig.get())}));
}

} // namespace boot
