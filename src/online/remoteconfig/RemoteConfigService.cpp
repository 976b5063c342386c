#include "online/remoteconfig/RemoteConfigService.h"

#include "data/remote/LocalDataExtensions.h"
#include "foundation/logging/BetterDebug.h"
#include "monetization/recording/SmartLookInit.h"

// A key that is not set is the usual state of affairs, so it is a warning; only a value that is wrong is an error.
namespace online {

void RemoteConfigService::Initialization() {
    _remoteHandler->OnReadyToGetData.Subscribe(this, &RemoteConfigService::FetchDone);
    _remoteHandler->OnFetchedLate.Subscribe(this, &RemoteConfigService::FetchLateDone);
}

void RemoteConfigService::FetchDone() {
    if (!_remoteDataListener) return BetterDebug::LogError("[RemoteConfig] No remote data listener is registered.");
    _remoteDataListener->FetchRemoteData(*this);
    if (const auto recording = monetization::SmartLookInit::Instance())
        data::LocalDataExtensions::FetchSmartlookStateData(*recording, *this);
}

void RemoteConfigService::FetchLateDone() {
    if (_remoteDataListener) _remoteDataListener->FetchLiveEvents(*this);
}

void RemoteConfigService::FetchBoolData(const std::string& key, ILocalData<RemoteValue<bool>>& holder) {
    RunGuarded(this, [&] { holder.SetData(RemoteValue(_remoteHandler->GetBoolData(key))); });
}

void RemoteConfigService::FetchStringData(const std::string& key, ILocalData<RemoteValue<std::string>>& holder) {
    const std::string text = _remoteHandler->GetJsonData(key);
    if (text.empty()) return BetterDebug::LogWarning(fmt::format("[RemoteConfig] Data '{}' is null or empty.", key));
    RunGuarded(this, [&] { holder.SetData(RemoteValue(text)); });
}

bool RemoteConfigService::ReadRecord(const std::string& key, const std::type_info& type,
                                     const std::function<void(const Json&)>& read) {
    const std::string text = _remoteHandler->GetJsonData(key);
    if (text.empty()) {
        BetterDebug::LogWarning(fmt::format("[RemoteConfig] Data '{}' is either null or empty", key));
        return false;
    }
    try {
        if (const Json json = Json::Parse(text); !json.IsNull()) {
            read(json);
            return true;
        }
        BetterDebug::LogError(
            fmt::format("[RemoteConfig] Data '{}' could not be deserialized into {}", key, TypeName(type)));
    } catch (const std::exception& error) {
        Log::Error(fmt::format("[RemoteConfig] Failed to parse '{}' as {}: {}", key, TypeName(type), error.what()));
    }
    return false;
}

void RemoteConfigService::ReportNoData(const std::string& key) {
    BetterDebug::LogWarning(fmt::format("[RemoteConfig] Local fallback for key '{}' has no data.", key));
}

} // namespace online
