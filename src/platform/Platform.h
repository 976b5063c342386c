#pragma once

#include <memory>
#include <vector>

namespace platform {

class AudioOut;
class Files;
class Http;
class Pollable;
class Preferences;
class Settings;
class SystemUi;
class Window;
struct DeviceInfo;

class CloudValues;
class DateSource;
class Notifications;
class PlayServices;
class RemoteValues;

class AppAnalytics;
class Attribution;
class BazaarBilling;
class CrashReporter;
class MediationAds;
class MyketBilling;
class PerformanceTuner;
class ProgressionAnalytics;
class RegionalAds;
class RegionalAttribution;
class RuStorePay;
class ServicesCore;
class SessionRecorder;
class SocialAppEvents;
class StoreBilling;
class WebShop;

/// Everything that the game can ask of the device and of the services behind it.
struct Platform {
    // The device's own: always present.
    std::shared_ptr<Window> window;
    std::shared_ptr<AudioOut> audio;
    std::shared_ptr<Http> http;
    std::shared_ptr<Files> files;
    std::shared_ptr<Preferences> preferences;
    /// For credentials: stored encrypted, under a key that only this user can read.
    std::shared_ptr<Preferences> protectedStorage;
    std::shared_ptr<Settings> settings;
    std::shared_ptr<DeviceInfo> device;
    std::shared_ptr<SystemUi> system;

    // Online services: null where the device has none.
    std::shared_ptr<DateSource> date;
    std::shared_ptr<PlayServices> playServices;
    std::shared_ptr<CloudValues> cloudValues;
    std::shared_ptr<RemoteValues> remoteValues;
    std::shared_ptr<Notifications> notifications;

    // Stores, ad networks and analytics: null where the device has none.
    std::shared_ptr<ServicesCore> servicesCore;
    std::shared_ptr<StoreBilling> store;
    std::shared_ptr<BazaarBilling> bazaar;
    std::shared_ptr<MyketBilling> myket;
    std::shared_ptr<WebShop> webShop;
    std::shared_ptr<RuStorePay> ruStore;
    std::shared_ptr<MediationAds> mediationAds;
    std::shared_ptr<RegionalAds> regionalAds;
    std::shared_ptr<AppAnalytics> appAnalytics;
    std::shared_ptr<CrashReporter> crashReporter;
    std::shared_ptr<ProgressionAnalytics> progressionAnalytics;
    std::shared_ptr<SocialAppEvents> socialEvents;
    std::shared_ptr<Attribution> attribution;
    std::shared_ptr<RegionalAttribution> regionalAttribution;
    std::shared_ptr<SessionRecorder> sessionRecorder;
    std::shared_ptr<PerformanceTuner> performanceTuner;

    /// Whatever answers later than it is asked, in the order of polling.
    std::vector<std::shared_ptr<Pollable>> pollables;

    /// Delivers the answers that have arrived. The engine calls it once a frame.
    void Poll();
};

} // namespace platform
