#pragma once

#include <string>

#include "data/remote/ILocalData.h"

namespace data {

/// Holds one remotely configured text; it is empty until the value arrives.
class RemoteStringContainer : public ILocalData<RemoteValue<std::string>> {
public:
    std::string Value;

    void SetData(const RemoteValue<std::string>& data) override { Value = data.Value(); }
};

} // namespace data
