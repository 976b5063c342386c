#pragma once

#include "data/remote/ILocalData.h"
#include "foundation/Prelude.h"

namespace data {

/// Spare: holds the remotely configured product id of an event's offer pack, and logs its arrival.
class EventOfferPackConfigSo : public ILocalData<RemoteValue<std::string>> {
public:
    std::string SKU;

    void SetData(const RemoteValue<std::string>& data) override {
        SKU = data.Value();
        BetterDebug::Log("[RemoteConfig] EventOfferPackSKU => " + SKU);
    }
};

} // namespace data
