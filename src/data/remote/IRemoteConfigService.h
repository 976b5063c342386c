#pragma once

#include "data/remote/ILocalData.h"
#include "foundation/Prelude.h"

namespace data {

/// Reads remote values as typed records and delivers them to their holders. A value that is missing or unreadable
/// is logged, and its holder keeps what it has.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    template <class T>
    std::optional<T> GetData(const std::string& key) {
        T record = T();
        const auto read = [&record](const Json& json) { ReadJson(record, json); };
        if (!ReadRecord(key, typeid(T), read)) return std::nullopt;
        return record;
    }

    template <class T>
    void FetchData(const std::string& key, ILocalData<T>& holder) {
        const std::optional<T> record = GetData<T>(key);
        if (!record) return ReportNoData(key);
        // A holder that rejects its record must not keep the later keys from theirs.
        RunGuarded({}, [&] { holder.SetData(*record); });
    }

    /// Always delivers: false when the key is missing.
    virtual void FetchBoolData(const std::string& key, ILocalData<RemoteValue<bool>>& holder) = 0;
    virtual void FetchStringData(const std::string& key, ILocalData<RemoteValue<std::string>>& holder) = 0;

protected:
    /// Hands the key's parsed text to `read`; false if there is none, or if `read` throws.
    virtual bool ReadRecord(const std::string& key, const std::type_info& type,
                            const std::function<void(const Json&)>& read) = 0;
    virtual void ReportNoData(const std::string& key) = 0;
};

/// Pulls the remote values into the game, once a run, when they may be read.
class IRemoteDataListener {
public:
    virtual ~IRemoteDataListener() = default;
    virtual void FetchRemoteData(IRemoteConfigService& remoteConfigService) = 0;
    /// Pulls only what may change in the middle of a run.
    virtual void FetchLiveEvents(IRemoteConfigService&) {}
};

} // namespace data
