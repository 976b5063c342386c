#pragma once

#include "analytics/IAnalyticsPlatformInitListener.h"
#include "online/remoteconfig/IRemoteConfigHandler.h"

namespace platform {
class RemoteValues;
}

namespace online {

/// Takes the remote-configuration service through its defaults, fetch and activation. Whichever step fails or runs out
/// of time, it ends ready, with the values that the service holds; a failed fetch is made up for in the menu.
class FirebaseRemoteConfigHandler : public Object,
                                    public IRemoteConfigHandler,
                                    public analytics::IAnalyticsPlatformInitListener {
public:
    static constexpr int OperationTimeout = 15;

    Task<> OnInitDoneAsync() override;

    bool IsReady() const override { return isReady; }
    void RegisterDefaults(const std::map<std::string, std::string>& values) override;
    Task<> FetchRemoteConfigAsync() override;
    std::string GetJsonData(const std::string& key) const override;
    bool GetBoolData(const std::string& key) const override;
    double GetDoubleData(const std::string& key) const override;
    float GetFloatData(const std::string& key) const override { return static_cast<float>(GetDoubleData(key)); }

private:
    /// Gives the outcome for the log.
    Task<std::string> FetchAndActivate();
    /// The game may have started without a network.
    Task<> FetchLate();
    void CompleteInitialization(std::string_view message);

    std::map<std::string, std::string> _defaults;
    bool isReady = false;
};

} // namespace online
