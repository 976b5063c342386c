#pragma once

#include <string>

#include "online/remoteconfig/ILocalData.h"

namespace data {

/// Holds one remotely configured text; it is empty until the value arrives.
class RemoteStringContainer : public online::ILocalData<online::RemoteValue<std::string>> {
public:
    std::string Value;

    void SetData(const online::RemoteValue<std::string>& data) override { Value = data.Value(); }
};

} // namespace data
