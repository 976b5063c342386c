#pragma once

#include "data/remote/ILocalData.h"

#include <string>

namespace data {

/// Keeps the remote campaign list in the preference store, where it stays until the next delivery.
class LiveOpsCampaignsSo : public ILocalData<RemoteValue<std::string>> {
public:
    static constexpr const char* kPreference = "LiveOpsCampaigns";

    void SetData(const RemoteValue<std::string>& text) override;
};

} // namespace data
