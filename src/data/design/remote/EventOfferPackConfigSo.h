#pragma once

#include "foundation/Prelude.h"
#include "online/remoteconfig/ILocalData.h"

namespace data {

/// Holds the remotely configured product id of an event's offer pack, and logs its arrival.
class EventOfferPackConfigSo : public online::ILocalData<online::RemoteValue<std::string>> {
public:
    std::string SKU;

    void SetData(const online::RemoteValue<std::string>& data) override {
        SKU = data.Value();
        BetterDebug::Log("[RemoteConfig] EventOfferPackSKU => " + SKU);
    }
};

} // namespace data
