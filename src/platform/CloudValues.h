#pragma once

#include <functional>
#include <string>

namespace platform {

/// The signed-in player's key-value store in the cloud. Values are read and written locally; `Load` and `Save`
/// exchange them with the cloud, where the latest written value wins.
class CloudValues {
public:
    /// Each is called on a later frame than its cause.
    struct Listener {
        std::function<void()> onInitialized;
        std::function<void()> onSignInFailed;
        std::function<void(bool signedIn)> onSignedInChanged;
        std::function<void(bool success)> onLoadComplete;
    };

    virtual ~CloudValues() = default;

    /// Signs in and loads, telling the listener, which replaces any earlier one.
    virtual void Initialize(Listener listener) = 0;
    virtual bool IsSignedIn() const = 0;
    /// Empty when nobody is signed in.
    virtual std::string PlayerId() const = 0;

    virtual void Load() = 0;
    virtual void Save(std::function<void(bool success)> onSaved) = 0;

    virtual std::string GetString(const std::string& key, const std::string& fallback) const = 0;
    virtual int GetInt(const std::string& key, int fallback) const = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
};

} // namespace platform
