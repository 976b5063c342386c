/*
 * Registers the app's services in one collection and builds them, unless a provider is already
 * there. Most entries tie an interface to the class behind it; a few hand over objects that exist
 * already, such as AppData and parts of it, so AppData has to be loaded before the build. The
 * store and the play profile are chosen by platform.
 */
#include "boot/AppServices.h"

#include "analytics/ShopAnalyticService.h"
#include "app/services/AppService.h"
#include "app/services/ShareService.h"
#include "app/services/UpdateService.h"
#include "battle/flow/input/DragManager.h"
#include "data/AppData.h"
#include "data/design/rewards/StartingRewards.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/OfferPackCategoryService.h"
#include "economy/rewards/TutorialRewardGrantService.h"
#include "foundation/config/AppConfiguation.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/events/EventSystem.h"
#include "foundation/resources/ResourceSystem.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/services/ServiceCollection.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/share/ShareGameStatManager.h"
#include "menu/update/GameUpdateManager.h"
#include "monetization/purchases/IAPManager.h"
#include "monetization/purchases/IosIAPManager.h"
#include "online/cloudsave/IosPlayServicesManager.h"
#include "online/cloudsave/PlayServicesManager.h"
#include "online/remoteconfig/FirebaseRemoteConfigHandler.h"
#include "online/remoteconfig/RemoteConfigService.h"

namespace boot {
namespace {

/// Services are created, and later initialised, in this order.
void CreateServices(ServiceCollection& services) {
    const Ref<AppData> appData = AppData::Instance();
    services.AddSingleton<AppServiceLocator>();
    // ResourceSystem is registered under three interfaces, and only this entry carries
    // WaitForLoading. Since the order counts, moving it down would also move that step behind
    // services that now follow it.
    services.AddSingleton<IVariableDatabase, ResourceSystem>(&ResourceSystem::WaitForLoading);
    services.AddSingleton<IContentDatabase, ResourceSystem>();
    services.AddSingleton<ISpriteDatabase, ResourceSystem>();
    services.AddSingleton<IResourceConfig, AppConfiguation>();
    // An existing object, registered as it is. OfferPackCategoryService below is given the same
    // one.
    services.AddSingleton(appData->shopResources);
    services.AddSingleton<IEvent, EventSystem>();
    services.AddSingleton<menu::ShareGameStatManager>();

    // One AppData object serves both interfaces, so the profile data and the remote data listener
    // share their state.
    services.AddSingleton<IProfileData>(appData);
    services.AddSingleton<IRemoteDataListener>(appData);

    services.AddSingleton<analytics::IShopAnalyticService, analytics::ShopAnalyticService>();

    services.AddSingleton<battle::IDeckService, battle::DeckService>();
    services.AddSingleton<battle::IDragService, battle::DragService>();
    services.AddSingleton<battle::ISelectionService, battle::SelectionService>();

    // StartAnalytics looks up this interface and, if the object behind it is also a platform
    // listener, calls it after the Firebase provider.
    services.AddSingleton<online::IRemoteConfigHandler, online::FirebaseRemoteConfigHandler>();
    services.AddSingleton<IRemoteConfigService, online::RemoteConfigService>();

    services.AddSingleton<IUpdateService, UpdateService>();
    services.AddSingleton<menu::GameUpdateManager>();

    services.AddSingleton<battle::ICameraService, battle::CameraService>();

    services.AddSingleton<IAppService, AppService>();
    services.AddSingleton<IShareService, ShareService>();
    services.AddSingleton<battle::DragManager>();

    services.AddSingleton(appData->tutorialRewardConfig);
    services.AddSingleton<economy::IRewardGrantService, economy::TutorialRewardGrantService>();
    // Built here and not by its type alone, so that it can be given the shop resources.
    services.AddSingleton(std::make_shared<OfferPackCategoryService>(appData->shopResources));
    services.AddSingleton<menu::RewardPresentationCoordinator>();

    // Both branches register the same two interfaces, so whoever asks for them needs no platform
    // check. An interface added to one branch needs its counterpart in the other.
    if (IsIPhone()) {
        services.AddSingleton<IPlayProfile, online::IosPlayServicesManager>();
        services.AddSingleton<IIapService, monetization::IosIAPManager>();
    } else {
        services.AddSingleton<IPlayProfile, online::PlayServicesManager>();
        services.AddSingleton<IIapService, monetization::IAPManager>();
    }
}

} // namespace

Task<> BuildServicesOnce() {
    // The provider is the sign of an earlier build. AppRootLoader::Unload sets it to null, after
    // which the next call builds everything anew.
    if (AppServiceLocator::SingletonProvider()) co_return;
    ServiceCollection services("Initialization");
    CreateServices(services);
    // The collection is a local of this coroutine, so it stays alive for as long as the build is
    // awaited.
    co_await services.Build();
}

} // namespace boot
