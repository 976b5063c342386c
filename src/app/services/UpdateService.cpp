#include "app/services/UpdateService.h"

#include "engine/core/Strings.h"

#include <algorithm>

namespace app {

void UpdateService::SetupData(const UpdateData& updateData, std::string_view platformKey) {
    _data.reset();
    if (Trim(platformKey).empty()) return;
    const auto found = std::ranges::find_if(
        updateData.PlatformData, [&](const auto& entry) { return entry && EqualsIgnoreCase(entry->Key, platformKey); });
    if (found != updateData.PlatformData.end()) _data = *found;
}

std::string UpdateService::StoreTypeToPlatformKey(StoreType store) const {
    switch (store) {
    case StoreType::Bazaar:
    case StoreType::Myket:
        return "IranStore";
    case StoreType::AppleAppStore:
        return "AppleAppStore";
    case StoreType::Russia:
        return "Russia";
    default:
        return "GooglePlay";
    }
}

} // namespace app
