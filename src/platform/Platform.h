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

    /// Whatever answers later than it is asked, in the order of polling.
    std::vector<std::shared_ptr<Pollable>> pollables;

    /// Delivers the answers that have arrived. The engine calls it once a frame.
    void Poll();
};

} // namespace platform
