#pragma once

#include "data/remote/IRemoteConfigService.h"
#include "foundation/services/ServiceProvider.h"
#include "online/remoteconfig/IRemoteConfigHandler.h"

namespace online {

/// Turns the handler's texts into records, and has the listener pull them when the handler is ready.
class RemoteConfigService : public Object, public IRemoteConfigService {
public:
    using Dependencies = Inject<IRemoteConfigHandler, IRemoteDataListener>;

    RemoteConfigService(Service<IRemoteConfigHandler> handler, const Service<IRemoteDataListener>& listener)
        : _remoteHandler(std::move(handler)), _remoteDataListener(listener) {}

    void Initialization();
    void FetchDone();
    void FetchLateDone();

    void FetchBoolData(const std::string& key, ILocalData<RemoteValue<bool>>& holder) override;
    void FetchStringData(const std::string& key, ILocalData<RemoteValue<std::string>>& holder) override;

private:
    bool ReadRecord(const std::string& key, const std::type_info& type,
                    const std::function<void(const Json&)>& read) override;
    void ReportNoData(const std::string& key) override;

    Service<IRemoteConfigHandler> _remoteHandler;
    Ref<IRemoteDataListener> _remoteDataListener;
};

} // namespace online
