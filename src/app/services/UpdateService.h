#pragma once

#include "foundation/config/BuildConfig.h"

namespace app {

struct PlatformUpdateDataItem {
    std::string Key;
    /// Builds below this version code must update.
    int ForceVersion = 0;
    /// Builds below this version code are invited to.
    int OptionalVersion = 0;
    std::string LastBuildVersion;
    FIELDS(Named("_key", Key), Named("_forceVersion", ForceVersion), Named("_optionalVersion", OptionalVersion),
           Named("_lastBuildVersion", LastBuildVersion))
};

/// The remote value "game_update_data".
struct UpdateData {
    std::vector<std::optional<PlatformUpdateDataItem>> PlatformData;
    FIELDS(Named("_items", PlatformData))
};

/// Picks this platform's entry out of the update data. Without one, the versions are 0 and empty.
class IUpdateService {
public:
    virtual ~IUpdateService() = default;
    virtual int ForceUpdateVersion() const = 0;
    virtual bool IsDataValid() const = 0;
    virtual int OptionalUpdateVersion() const = 0;
    virtual std::string ReleaseVersion() const = 0;
    virtual void SetupData(const UpdateData& updateData, std::string_view platformKey) = 0;
    virtual std::string StoreTypeToPlatformKey(StoreType store) const = 0;
};

class UpdateService : public IUpdateService {
public:
    int ForceUpdateVersion() const override { return _data ? _data->ForceVersion : 0; }
    bool IsDataValid() const override { return _data.has_value(); }
    int OptionalUpdateVersion() const override { return _data ? _data->OptionalVersion : 0; }
    std::string ReleaseVersion() const override { return _data ? _data->LastBuildVersion : ""; }
    void SetupData(const UpdateData& updateData, std::string_view platformKey) override;
    std::string StoreTypeToPlatformKey(StoreType store) const override;

private:
    std::optional<PlatformUpdateDataItem> _data;
};

} // namespace app
