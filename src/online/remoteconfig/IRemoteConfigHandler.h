#pragma once

#include "foundation/Prelude.h"

namespace online {

/// Fetches and activates the remote values, and then reads them by key.
class IRemoteConfigHandler {
public:
    virtual ~IRemoteConfigHandler() = default;

    Event<> OnActivated;
    /// Raised once a run, whether or not the fetch succeeded.
    Event<> OnReadyToGetData;
    /// The start-up's fetch had failed, and a later one has succeeded while the game runs.
    Event<> OnFetchedLate;

    virtual bool IsReady() const = 0;
    /// Takes effect only before the start-up.
    virtual void RegisterDefaults(const std::map<std::string, std::string>& values) = 0;
    virtual Task<> FetchRemoteConfigAsync() = 0;

    /// A key that is not held reads as an empty text, false or 0.
    virtual std::string GetJsonData(const std::string& key) const = 0;
    virtual bool GetBoolData(const std::string& key) const = 0;
    virtual double GetDoubleData(const std::string& key) const = 0;
    virtual float GetFloatData(const std::string& key) const = 0;
};

} // namespace online
